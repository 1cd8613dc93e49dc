import { useEffect, type ReactNode } from "react";
import { Platform } from "react-native";

import { announce } from "./announce";

interface Props {
  role?: string;
  text: ReactNode;
}

/**
 * Makes screen readers say a message as soon as it appears. Browsers do this because of its role.
 * Android's screen reader only mentions the role when people reach the message.
 */
export function Announcement({ role, text }: Props) {
  const isHeard = Platform.OS !== "web" && (role === "alert" || role === "status");
  useEffect(() => {
    if (isHeard && typeof text === "string" && text) announce(text);
  }, [isHeard, text]);
  return null;
}
