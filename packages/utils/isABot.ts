/** False in the phone app, which has no user agent. */
export function isABot() {
  const userAgent = globalThis.navigator?.userAgent ?? "";
  return /tester-|bot|crawler|spider|crawling|HeadlessChrome/i.test(userAgent);
}
