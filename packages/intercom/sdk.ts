import { createStandIn } from "./standIn";
import type { Messenger, MessengerConfig } from "./types";

export async function createMessenger(_config?: MessengerConfig): Promise<Messenger> {
  return createStandIn();
}
