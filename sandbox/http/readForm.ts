import type { IncomingMessage } from "node:http";
import { buffer } from "node:stream/consumers";

/** The app's types, which come along, know a phone's forms: those can't be read. */
type Form = { get: (name: string) => unknown };

/** The fields and files of a form that a request carries; null when it carries none. */
export async function readForm(request: IncomingMessage): Promise<Form | null> {
  const headers = { "content-type": request.headers["content-type"] ?? "" };
  const form: unknown = await new Response(await buffer(request), { headers })
    .formData()
    .catch(() => null);
  return form as Form | null;
}
