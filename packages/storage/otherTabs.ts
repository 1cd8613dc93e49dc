/** A phone runs the app once. */
export function onWriteElsewhere(_key: string, _listener: () => void) {}
