import { saveAgreement } from "./saveAgreement";

const refusal = new Error("paypal_nonce_already_used");

test.each([
  ["is known once the profile lists it, though the reply was lost", true],
  ["is refused for good when the profile knows nothing of it", false],
])("an agreement %s", async (_, isListed) => {
  const saving = saveAgreement({
    setUp: () => Promise.reject(refusal),
    loadAgreement: async () => isListed,
  });
  if (isListed) await expect(saving).resolves.toBeUndefined();
  else await expect(saving).rejects.toBe(refusal);
});
