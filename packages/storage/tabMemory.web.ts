/** Outlives a reload of its tab, and is seen by no other one. */
export const tabMemory = {
  read(key: string): string | null {
    try {
      return sessionStorage.getItem(key);
    } catch {
      // Some browsers refuse it together with cookies.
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
