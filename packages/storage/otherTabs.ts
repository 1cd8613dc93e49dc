/** Does nothing on phones, which have no tabs. */
export function onWriteElsewhere(_key: string, _listener: () => void) {}
