import { WebSocket } from "ws";

import type { AnswerFor } from "./device";
import { findServer } from "./servers";

type Part = { fieldName: string } & (
  { string: string } | { uri: string; name?: string; type?: string }
);
type Body = { string?: string; base64?: string; formData?: Part[] } | null;

function toBody(body: Body) {
  if (body?.base64) return Buffer.from(body.base64, "base64");
  if (!body?.formData) return body?.string;
  const form = new FormData();
  for (const part of body.formData) {
    if ("string" in part) form.append(part.fieldName, part.string);
    // This phone has no files, so a picture's address is sent as its content.
    else form.append(part.fieldName, new Blob([part.uri], { type: part.type }), part.name);
  }
  return form;
}

async function request(url: string, sandboxUrl: string, init: RequestInit) {
  const server = findServer(url, sandboxUrl);
  return server.url ? fetch(server.url, init) : Response.json(server.reply);
}

export const answerNetwork: AnswerFor = ({ sandbox, emit, whenStopped }) => {
  const blobs = new Map<string, Buffer>();
  const sockets = new Map<number, WebSocket>();
  whenStopped(() => sockets.forEach((socket) => socket.terminate()));

  function encode(id: number, data: Buffer, responseType: string) {
    if (responseType === "text") return data.toString();
    if (responseType !== "blob") return data.toString("base64");
    blobs.set(String(id), data);
    return { blobId: String(id), offset: 0, size: data.length };
  }

  return {
    Networking: {
      async sendRequest(
        method: string,
        url: string,
        id: number,
        headers: [string, string][],
        body: Body,
        responseType: string,
      ) {
        try {
          const response = await request(url, sandbox.url, { method, headers, body: toBody(body) });
          const data = Buffer.from(await response.arrayBuffer());
          const replyHeaders = Object.fromEntries(response.headers);
          emit("didReceiveNetworkResponse", [id, response.status, replyHeaders, url]);
          emit("didReceiveNetworkData", [id, encode(id, data, responseType)]);
          emit("didCompleteNetworkResponse", [id, null, false]);
        } catch (error) {
          emit("didCompleteNetworkResponse", [id, String(error), false]);
        }
      },
    },
    BlobModule: { getConstants: () => ({ BLOB_URI_SCHEME: "content", BLOB_URI_HOST: "blobs" }) },
    FileReaderModule: {
      readAsText: async ({ blobId }: { blobId: string }) => blobs.get(blobId)?.toString(),
      readAsDataURL: async ({ blobId }: { blobId: string }) =>
        `data:;base64,${blobs.get(blobId)?.toString("base64")}`,
    },
    WebSocketModule: {
      connect(url: string, protocols: string[] | null, _options: object, id: number) {
        const socket = new WebSocket(findServer(url, sandbox.url).url ?? url, protocols ?? []);
        sockets.set(id, socket);
        socket.on("open", () => emit("websocketOpen", { id, protocol: "" }));
        socket.on("message", (data) =>
          emit("websocketMessage", { id, type: "text", data: String(data) }),
        );
        socket.on("close", (code) => emit("websocketClosed", { id, code, reason: "" }));
        socket.on("error", ({ message }) => emit("websocketFailed", { id, message }));
      },
      send: (message: string, id: number) => sockets.get(id)?.send(message),
      close: (_code: number, _reason: string, id: number) => sockets.get(id)?.close(),
    },
  };
};
