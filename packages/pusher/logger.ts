export function logger(message: string, ...details: unknown[]) {
  console.info(`[@tarvik/pusher] ${message}`, ...details);
}
