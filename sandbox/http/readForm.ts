import type { IncomingMessage } from "node:http";
import { buffer } from "node:stream/consumers";

/** The types of React Native also apply here. They describe forms that can't be read. */
type Form = { get: (name: string) => unknown };

/** Reads the form that a request contains. Returns null if there is none. */
export async function readForm(request: IncomingMessage): Promise<Form | null> {
  const headers = { "content-type": request.headers["content-type"] ?? "" };
  const form: unknown = await new Response(await buffer(request), { headers })
    .formData()
    .catch(() => null);
  return form as Form | null;
}
