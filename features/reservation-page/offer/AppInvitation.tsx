/** Only the web build invites people to get the app. */
export function AppInvitation(_props: { isBlocked: boolean }) {
  return null;
}
