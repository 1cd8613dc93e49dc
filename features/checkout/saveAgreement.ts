import { waitFor } from "./waitFor";

export interface AgreementSteps {
  /** As the customer's profile is known at this moment. */
  hasAgreement: () => boolean;
  setUp: () => Promise<unknown>;
  loadProfile: () => Promise<void>;
  pause: (ms: number) => Promise<void>;
}

/** The profile has been read by then, and only has to be drawn. */
const DRAWING_MS = 1000;

/** Keeps PayPal's approval in the account, for this booking and later ones. */
export async function saveAgreement(steps: AgreementSteps): Promise<void> {
  const { hasAgreement, setUp, loadProfile, pause } = steps;
  try {
    await setUp();
  } catch (error) {
    // The reply may be lost, or the request was sent twice and refused for its used nonce.
    await loadProfile();
    await waitFor(hasAgreement, { pause, patienceMs: DRAWING_MS }).catch(() => {
      throw error;
    });
  }
}
