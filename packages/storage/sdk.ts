import AsyncStorage from "@react-native-async-storage/async-storage";

import type { SecretStore } from "./types";

/** A browser has no encrypted store: secrets lie with everything else. */
export const secretStore: SecretStore = AsyncStorage;
