import type { Sandbox } from "../sandbox/testing";

/** Asks the back end directly, to play another device or another person. */
export async function askSandbox(sandbox: Sandbox, query: string, accessToken?: string) {
  const reply = await fetch(sandbox.url, {
    method: "POST",
    headers: {
      "content-type": "application/json",
      // A store's tablet may read all bookings.
      "x-tarvik-app-name": "kiosk",
      ...(accessToken && { authorization: `Bearer ${accessToken}` }),
    },
    body: JSON.stringify({ query }),
  });
  const { data, errors } = await reply.json();
  if (errors) throw new Error(`The sandbox refused: ${JSON.stringify(errors)}`);
  return data;
}

export interface Session {
  accessToken: string;
  refreshToken: string;
  expiry: number;
}

/** Signs in on another device. The sandbox believes any name that a social sign-in brings. */
export async function signInElsewhere(sandbox: Sandbox, email: string): Promise<Session> {
  const claims = Buffer.from(JSON.stringify({ email })).toString("base64url");
  const mutation = `mutation { authenticateWithSocial(input: { jwt: "e.${claims}." }) {
    data { accessToken refreshToken expiry } } }`;
  return (await askSandbox(sandbox, mutation)).authenticateWithSocial.data;
}
