import { tw } from "@tarvik/theme/tw";
import type { ReactNode } from "react";
import { Pressable } from "react-native";

import { Announcement } from "./Announcement";
import { Text } from "./Text";
import { useToast, type ToastType } from "./useToast";

export interface CustomToastProps {
  id: string;
  message: ReactNode;
  type?: ToastType;
  icon?: ReactNode;
}

const tints: Record<ToastType, string> = {
  DEFAULT: "bg-white",
  ERROR: "bg-red-200",
  SUCCESS: "bg-green-200",
  WARNING: "bg-yellow-200",
  INFO: "bg-primary-100",
};

export function CustomToast({ id, message, type = "DEFAULT", icon }: CustomToastProps) {
  const { hide } = useToast();
  const tint = tints[type];
  if (!tint) throw new Error("[@tarvik/rn-components]: Toast invalid type");
  const role = type === "ERROR" ? "alert" : "status";
  return (
    <Pressable
      role={role}
      onPress={() => hide(id)}
      style={tw`mx-5 mb-3 mt-1 flex-row items-center gap-x-1 rounded-lg px-4 py-3 shadow-md ${tint}`}
    >
      <Announcement role={role} text={message} />
      {icon}
      <Text style={tw`shrink text-sm text-neutral-900`}>{message}</Text>
    </Pressable>
  );
}
