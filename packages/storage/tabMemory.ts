/** On a phone nothing reloads a screen: what is kept for it lives as long as the app runs. */
export const tabMemory = {
  read: (_key: string): string | null => null,
  write(_key: string, _text: string | undefined) {},
};
