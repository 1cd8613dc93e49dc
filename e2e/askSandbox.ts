import type { Sandbox } from "../sandbox/testing";

/** What happens elsewhere: on another device, or by somebody else. */
export async function askSandbox(sandbox: Sandbox, query: string, accessToken?: string) {
  const reply = await fetch(sandbox.url, {
    method: "POST",
    headers: {
      "content-type": "application/json",
      ...(accessToken && { authorization: `Bearer ${accessToken}` }),
    },
    body: JSON.stringify({ query }),
  });
  const { data, errors } = await reply.json();
  if (errors) throw new Error(`The sandbox refused: ${JSON.stringify(errors)}`);
  return data;
}
