const listeners = new Set<() => void>();

/**
 * Calls back when Android has built the app's window anew, for example because people have changed
 * the size of letters. With the old window, it drops the answer of the bank's page: whatever waits
 * for that would wait for ever.
 */
export const onNewWindow = (listener: () => void) => void listeners.add(listener);

export const tellNewWindow = () => listeners.forEach((listener) => listener());
