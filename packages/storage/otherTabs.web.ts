/** Calls back whenever another tab has changed an entry. */
export function onWriteElsewhere(key: string, listener: () => void) {
  window.addEventListener("storage", (event) => {
    // If the event has no key, all entries were removed.
    if (event.key === key || event.key === null) listener();
  });
}
