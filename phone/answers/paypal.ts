import type { Sandbox } from "../../sandbox/testing";
import type { AnswerFor } from "./device";

/** What the native module answers if there is no approval. The second text is the gateway's own. */
export const closed = { error: { code: "Canceled", message: "The customer has closed PayPal" } };
export const unreachable = {
  error: {
    code: "Failed",
    message: 'Request for configuration has failed: Unable to resolve host "payments.example"',
  },
};

/** Returns what PayPal's page tells the app when the customer agrees. */
export async function agree(sandbox: Pick<Sandbox, "url">) {
  const url = `${sandbox.url}/card-service/approve-paypal`;
  const reply = await fetch(url, { method: "POST", body: "{}" });
  const { nonce } = (await reply.json()) as { nonce: string };
  const details = { firstName: "Pia", lastName: "Payer", email: "pia@tarvik.example" };
  return { payload: { nonce, details } };
}

export const answerPaypal: AnswerFor = ({ sandbox }) => ({
  Paypal: { requestBillingAgreement: () => agree(sandbox) },
});
