import AsyncStorage from "@react-native-async-storage/async-storage";

import type { SecretStore } from "./types";

/** Browsers have no encrypted store, so secrets are stored like everything else. */
export const secretStore: SecretStore = AsyncStorage;
