import { Pressable } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";

import { Text } from "@tarvik/rn-components/Text";
import { tw } from "@tarvik/theme/tw";

import { openLink } from "./openLink";

export function PreviewBanner({ prNumber, url }: { prNumber?: string; url: string }) {
  const { top } = useSafeAreaInsets();
  return (
    <Pressable
      accessibilityRole="link"
      onPress={() => openLink(url)}
      style={[
        tw`absolute top-0 right-[5%] z-50 rounded-b-lg bg-primary px-2 pb-1`,
        { paddingTop: top + 4 },
      ]}
    >
      <Text style={tw`text-xs text-white`}>
        <Text style={tw`font-bold`}>Preview Version</Text>
        {prNumber ? ` (PR #${prNumber})` : ""}
      </Text>
    </Pressable>
  );
}
