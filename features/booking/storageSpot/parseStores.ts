import { Datadog } from "@tarvik/datadog/datadog";

import type { ParsedStorageSpot } from "./parseStorageSpot";

/** If one record is broken, only that store is missing. */
export function parseStores<Node>(
  nodes: readonly Node[],
  parse: (node: Node) => ParsedStorageSpot,
): ParsedStorageSpot[] {
  return nodes.flatMap((node) => {
    try {
      return [parse(node)];
    } catch (error) {
      void Datadog.addError(error);
      return [];
    }
  });
}
