import Download from "lucide-react-native/icons/download";
import { View } from "react-native";

import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { openLink } from "@tarvik/rn-app/openLink";
import { Button } from "@tarvik/rn-components/Button";
import { tw } from "@tarvik/theme/tw";
import { tarvikAppUrls } from "@tarvik/utils/app";

const names = { ios: "App Store", android: "Google Play" };
type Phone = keyof typeof names;

interface Props {
  phones?: Phone[];
  /** Replaces the store's own address. */
  link?: string;
  onPress: () => void;
}

/** Links to the app stores that have the app. */
export function StoreBadges({ phones = ["ios", "android"], link, onPress }: Props) {
  const stores = phones.filter((phone) => tarvikAppUrls[phone]);
  if (stores.length === 0) return null;
  return (
    <View style={tw`flex-row justify-center gap-3`}>
      {stores.map((phone) => (
        <Button
          key={phone}
          color="black"
          Icon={Download}
          iconPosition="before"
          onPress={() => {
            Analytics.track(InteractionEvents.DownloadAppOnAppStoreCTAPressed, { store: phone });
            onPress();
            openLink(link ?? tarvikAppUrls[phone]);
          }}
        >
          {names[phone]}
        </Button>
      ))}
    </View>
  );
}
