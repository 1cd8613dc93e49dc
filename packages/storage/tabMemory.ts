/** Does nothing on phones: no page is reloaded there, so the app's own memory is enough. */
export const tabMemory = {
  read: (_key: string): string | null => null,
  write(_key: string, _text: string | undefined) {},
};
