import { Config } from "@tarvik/config/config";
import { getResourcesHook } from "@tarvik/rn-app/getResourcesHook";

export const useResources = getResourcesHook(Config);
