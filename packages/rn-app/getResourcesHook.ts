import { getAnonymousId } from "@tarvik/analytics/anonymousId";
import { EnvVars } from "@tarvik/config/envVars";
import { getLaunchArguments } from "@tarvik/config/launchArguments";
import type { AppConfig } from "@tarvik/config/types";
import { Datadog } from "@tarvik/datadog/datadog";
import { appTranslator } from "@tarvik/i18n/appTranslator";
import { Intercom } from "@tarvik/intercom/intercom";
import { createZustandStore } from "@tarvik/storage/createZustandStore";
import { prefixMatchSmallOrNative } from "@tarvik/theme/prefixMatchSmallOrNative";
import { Info } from "@tarvik/utils/dateTime";

import { readTrackingStatus } from "./trackingPermission";
import { Updates } from "./updates";

type Service = "datadog" | "intercom";

async function loadDatadog(config: AppConfig) {
  await Datadog.init(config.datadog);
  Datadog.addSessionContext("application", {
    locale: appTranslator.language,
    timezone: Intl.DateTimeFormat().resolvedOptions().timeZone,
    configId: config.id,
    nativeApplicationVersion: Updates.nativeVersion,
    nativeBuildNumber: Updates.nativeBuildNumber,
    updateId: Updates.otaUpdateId,
    updateChannel: Updates.otaChannel,
    commitSha: config.commitSha,
    trackingStatus: await readTrackingStatus(),
    configcatAnonymousId: getAnonymousId(),
    dateFeatures: Info.features(),
    EnvVars,
    launchArguments: getLaunchArguments(),
  });
}

let followsLanguage = false;

async function loadIntercom(config: AppConfig) {
  // Set this up again: a developer's choice of environment may have changed `config` since the
  // start.
  Intercom.setup({ ...config.intercom, hide_default_launcher: prefixMatchSmallOrNative() });
  if (followsLanguage) return;
  followsLanguage = true;
  appTranslator.on("languageChanged", (language: string) => Intercom.updateLanguage(language));
}

const loaders = { datadog: loadDatadog, intercom: loadIntercom };

const unloaders = {
  datadog: () => Datadog.clearSessionContext(),
  intercom: () => Intercom.logout(),
};

interface Resources {
  resourcesLoaded: Record<Service, boolean>;
  setResourceLoaded: (service: Service, isLoaded: boolean) => void;
  /** If the service is being loaded already, returns the same promise. */
  loadResource: (service: Service, config?: AppConfig) => Promise<void>;
  unloadResource: (service: Service) => Promise<void>;
}

/**
 * Makes a store that knows which services are loaded. Use a service only when it is. `defaultConfig`
 * has the settings for those that are loaded without any.
 */
export const getResourcesHook = (defaultConfig: AppConfig) =>
  createZustandStore<Resources>({
    name: "useResources",
    initializer(set, get) {
      const pending = new Map<Service, Promise<void>>();
      return {
        resourcesLoaded: { datadog: false, intercom: false },
        setResourceLoaded: (service, isLoaded) =>
          set({ resourcesLoaded: { ...get().resourcesLoaded, [service]: isLoaded } }),
        loadResource(service, config = defaultConfig) {
          const current = pending.get(service);
          if (current) return current;
          const load = loaders[service](config)
            .then(() => get().setResourceLoaded(service, true))
            .finally(() => pending.delete(service));
          pending.set(service, load);
          return load;
        },
        async unloadResource(service) {
          await unloaders[service]();
          get().setResourceLoaded(service, false);
        },
      };
    },
  });
