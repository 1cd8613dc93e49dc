import type { AnswerFor } from "./device";

/**
 * Plays the support messenger. Its window opens only while somebody is signed in. Otherwise it stays
 * closed, although the call succeeds.
 */
export const answerMessenger: AnswerFor = ({ reportCrash }) => {
  let hasUser = false;
  const signIn = async () => (hasUser = true);
  const open = async () => {
    if (!hasUser) reportCrash(new Error("The messenger stays closed: nobody is signed in to it"));
    return true;
  };
  return {
    IntercomModule: {
      loginUserWithUserAttributes: signIn,
      loginUnidentifiedUser: signIn,
      async logout() {
        hasUser = false;
        return true;
      },
      presentIntercomSpace: open,
      presentMessageComposer: open,
    },
  };
};
