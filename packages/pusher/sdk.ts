import Pusher from "pusher-js";

import { createPusherClient } from "./createPusherClient";

export const createRealtimeClient = createPusherClient(Pusher);
