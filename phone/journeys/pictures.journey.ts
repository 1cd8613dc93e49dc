import { expect, test } from "../fixtures";

test("bags are photographed, and a refused camera leads to the system's settings", async ({
  phone,
  sandbox,
}) => {
  const { id, nonce } = await sandbox.addSample("drop-off");
  const link = `https://tarvik.example/s/confirmation/${id}?reservationNonce=${nonce}`;
  phone.open(link);
  await phone.press("Add bag pictures");
  await phone.press("Take picture");
  await phone.press("Looks good");
  await phone.press("Done");
  await phone.press("Bag picture 1");
  await phone.sees("Delete picture");
  const saved = phone.calls("ExpoImageManipulator", "Image.saveAsync");
  expect(saved).toEqual([[expect.objectContaining({ format: "webp", compress: 0.8 })]]);

  const refuse = async () => ({ status: "denied", granted: false, canAskAgain: false });
  phone.answer("ExpoCamera", {
    getCameraPermissionsAsync: refuse,
    requestCameraPermissionsAsync: refuse,
  });
  phone.open(link.replace("?", "/bag-picture-camera?"));
  await phone.sees("Please grant camera permission.");
  await phone.press("Take picture");
  await expect.poll(() => phone.calls("IntentAndroid", "openSettings")).toHaveLength(1);
});
