import type { ServerResponse } from "node:http";

import type { Backend } from "../server/types";

/** Tells all tablets at once when the card reader disappears or comes back. */
export function createReaderFeed(backend: Backend) {
  const tablets = new Set<ServerResponse>();
  const write = (tablet: ServerResponse) => {
    const { reader, readerBattery } = backend.switches;
    tablet.write(`data: ${JSON.stringify({ reader, battery: readerBattery })}\n\n`);
  };
  return {
    open(tablet: ServerResponse) {
      tablet.writeHead(200, { "content-type": "text/event-stream", "cache-control": "no-cache" });
      tablets.add(tablet);
      tablet.on("close", () => tablets.delete(tablet));
      write(tablet);
    },
    tell: () => tablets.forEach(write),
  };
}
