export interface AgreementSteps {
  setUp: () => Promise<unknown>;
  /** Whether the account has an agreement by now. */
  loadAgreement: () => Promise<boolean>;
}

/** Saves PayPal's approval in the account, for this booking and later ones. */
export async function saveAgreement({ setUp, loadAgreement }: AgreementSteps): Promise<void> {
  try {
    await setUp();
  } catch (error) {
    // The agreement may be saved in spite of the error: the reply was lost, or the request was sent
    // twice and the second one refused.
    if (!(await loadAgreement())) throw error;
  }
}
