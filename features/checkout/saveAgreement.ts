export interface AgreementSteps {
  setUp: () => Promise<unknown>;
  /** Whether the account has one by now. */
  loadAgreement: () => Promise<boolean>;
}

/** Keeps PayPal's approval in the account, for this booking and later ones. */
export async function saveAgreement({ setUp, loadAgreement }: AgreementSteps): Promise<void> {
  try {
    await setUp();
  } catch (error) {
    // The reply may be lost, or the request was sent twice and refused for its used nonce.
    if (!(await loadAgreement())) throw error;
  }
}
