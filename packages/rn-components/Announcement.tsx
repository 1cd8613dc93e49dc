import { useEffect, type ReactNode } from "react";
import { Platform } from "react-native";

import { announce } from "./announce";

interface Props {
  role?: string;
  text: ReactNode;
}

/**
 * Says a message as soon as it is there. Browsers do so by its role alone; Android's screen reader
 * makes of the role only a word, told to whoever comes by.
 */
export function Announcement({ role, text }: Props) {
  const isHeard = Platform.OS !== "web" && (role === "alert" || role === "status");
  useEffect(() => {
    if (isHeard && typeof text === "string" && text) announce(text);
  }, [isHeard, text]);
  return null;
}
