import { ScrollView, View } from "react-native";
import { useQuery } from "@tanstack/react-query";

import { removeAuthToken } from "@tarvik/auth/authToken";
import { EnvVars } from "@tarvik/config/envVars";
import type { AppConfig } from "@tarvik/config/types";
import { usePersistency } from "@tarvik/query-cache/usePersistency";
import { Button } from "@tarvik/rn-components/Button";
import { Paragraph2, Title6 } from "@tarvik/rn-components/typography";
import { Persistency, PersistencyKeys } from "@tarvik/storage/persistency";
import { tw } from "@tarvik/theme/tw";

import { Updates } from "../updates";

const { ENVIRONMENT_KEY } = PersistencyKeys;

async function switchEnvironment(name?: string) {
  if (name) await Persistency.setItem(ENVIRONMENT_KEY, name);
  else await Persistency.removeItem(ENVIRONMENT_KEY);
  // The token belongs to the other environment's back end.
  await removeAuthToken();
  await Updates.reloadApp();
}

/** Shows the build's configuration, and switches between environments. */
export function ConfigSection({ config }: { config: AppConfig }) {
  const { value: override } = usePersistency(ENVIRONMENT_KEY);
  const { data: latestNativeVersion } = useQuery({
    queryKey: ["Updates.getLatestNativeVersion"],
    queryFn: Updates.getLatestNativeVersion,
    enabled: config.id === "PRODUCTION",
  });
  const { country, packageName, storeUrl, otaUpdateId, nativeVersion } = Updates;
  const build = { country, packageName, storeUrl, otaUpdateId, nativeVersion, latestNativeVersion };

  return (
    <>
      <Title6>Configuration</Title6>
      <Panel text={JSON.stringify({ id: config.id, apis: config.apis, ...build }, null, 2)} />
      <Title6>EnvVars</Title6>
      <Panel
        text={Object.entries(EnvVars)
          .map(([name, value]) => `${name}: ${value ?? ""}`)
          .join("\n")}
      />
      <ScrollView horizontal contentContainerStyle={tw`gap-2`}>
        {["PRODUCTION", "PREVIEW"].map((name) => (
          <Button
            key={name}
            testID={`${name}-button`}
            disabled={config.id === name}
            onPress={() => switchEnvironment(name)}
          >
            {name}
          </Button>
        ))}
        {override ? (
          <Button testID="default-button" onPress={() => switchEnvironment()}>
            DEFAULT
          </Button>
        ) : null}
      </ScrollView>
    </>
  );
}

function Panel({ text }: { text: string }) {
  return (
    <View style={tw`rounded-lg bg-neutral-100 p-3`}>
      <Paragraph2 selectable style={tw`text-black`}>
        {text}
      </Paragraph2>
    </View>
  );
}
