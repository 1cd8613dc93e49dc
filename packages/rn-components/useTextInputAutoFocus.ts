import { useEffect, type RefObject } from "react";
import type { TextInput } from "react-native";

/** Android opens no keyboard for a field that is focused while its screen still moves in. */
const DELAY_MS = 200;

export function useTextInputAutoFocus(field: RefObject<TextInput | null>) {
  useEffect(() => {
    const timer = setTimeout(() => field.current?.focus(), DELAY_MS);
    return () => clearTimeout(timer);
  }, [field]);
}
