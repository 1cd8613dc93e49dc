/** Stores texts for one browser tab. They survive a reload, and other tabs don't see them. */
export const tabMemory = {
  read(key: string): string | null {
    try {
      return sessionStorage.getItem(key);
    } catch {
      // Some browsers refuse this if they refuse cookies.
      return null;
    }
  },
  write(key: string, text: string | undefined) {
    try {
      if (text === undefined) sessionStorage.removeItem(key);
      else sessionStorage.setItem(key, text);
    } catch {}
  },
};
