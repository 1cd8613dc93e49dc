/** Calls back whenever another tab has changed an entry. */
export function onWriteElsewhere(key: string, listener: () => void) {
  window.addEventListener("storage", (event) => {
    // Without a key, everything was removed.
    if (event.key === key || event.key === null) listener();
  });
}
