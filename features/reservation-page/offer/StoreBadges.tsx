import Download from "lucide-react-native/icons/download";
import { View } from "react-native";

import { openLink } from "@tarvik/rn-app/openLink";
import { Button } from "@tarvik/rn-components/Button";
import { tw } from "@tarvik/theme/tw";
import { tarvikAppUrls } from "@tarvik/utils/app";

const names = { ios: "App Store", android: "Google Play" };
type Phone = keyof typeof names;

/** Links to the app stores that have the app. */
export function StoreBadges({ phones = ["ios", "android"] }: { phones?: Phone[] }) {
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
          onPress={() => openLink(tarvikAppUrls[phone])}
        >
          {names[phone]}
        </Button>
      ))}
    </View>
  );
}
