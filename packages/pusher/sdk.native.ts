import Pusher from "pusher-js/react-native";

import { createPusherClient } from "./createPusherClient";

export const createRealtimeClient = createPusherClient(Pusher);
