import type Pusher from "pusher-js";
import * as library from "pusher-js/react-native";

import { createPusherClient } from "./createPusherClient";

// The phone's build exports it by name, whatever its types say.
const { Pusher: Library } = library as unknown as { Pusher: typeof Pusher };

export const createRealtimeClient = createPusherClient(Library);
