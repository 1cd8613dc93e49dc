import { press } from "./press";
import { saveAgreement } from "./saveAgreement";

const pause = async () => {};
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

test("an approval that an earlier press has saved is not saved again", async () => {
  const savePaypal = jest.fn();
  const book = jest.fn();
  const approval = { nonce: "N", details: { firstName: "", lastName: "", email: "" } };
  await press({ kind: "paypal", approval }, 1380, {
    getFacts: () => ({
      isSignedIn: true,
      userId: "U",
      hasPaypalAgreement: true,
      isPriceReady: true,
      isLeft: false,
    }),
    nextFacts: pause,
    savePaypal,
    book,
    pause,
    signUp: pause,
    saveCard: jest.fn(),
    loadProfile: pause,
    confirmCardPayment: jest.fn(),
  });
  expect(savePaypal).not.toHaveBeenCalled();
  expect(book).toHaveBeenCalledWith(expect.objectContaining({ paymentMethodId: "paypal" }));
});
