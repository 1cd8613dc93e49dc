/** Only browsers invite to get the app. */
export function AppInvitation(_props: { isBlocked: boolean }) {
  return null;
}
