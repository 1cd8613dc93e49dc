import type { ShippingContact } from "@/features/payments";
import { Datadog } from "@tarvik/datadog/datadog";
import { getMessengerDeviceId } from "@tarvik/intercom/deviceId";
import { Intercom } from "@tarvik/intercom/intercom";

/**
 * Tells the support which booking a guest writes about. The guest is signed in with the device's
 * own id, never an account's: anybody can type somebody else's email address.
 */
export async function signGuestIn(reservationId: string, contact: ShippingContact) {
  const { email, firstName, lastName } = contact;
  await Intercom.loginUserWithUserAttributes({
    userId: await getMessengerDeviceId(),
    email,
    name: `${firstName} ${lastName}`,
    customAttributes: { datadogSessionId: Datadog.getSessionId() ?? "", reservationId },
  });
}
