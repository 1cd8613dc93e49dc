import type Pusher from "pusher-js";
import * as library from "pusher-js/react-native";

import { createPusherClient } from "./createPusherClient";

// The library's build for phones exports this by name, although its types say otherwise.
const { Pusher: Library } = library as unknown as { Pusher: typeof Pusher };

export const createRealtimeClient = createPusherClient(Library);
