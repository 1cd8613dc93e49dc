/*
 * Shows the logo, its animation, avatars and drawings at several sizes, without any state. Most
 * samples come from mapping over short lists written in place, whereas the drawings come from a
 * whole module.
 */
import { Avatar } from "@tarvik/rn-components/Avatar";
import * as illustrations from "@tarvik/rn-components/illustrations";
import { Logo } from "@tarvik/rn-components/Logo";
import { LogoAnimation } from "@tarvik/rn-components/LogoAnimation";
import { theme } from "@tarvik/theme/theme";
import { tw } from "@tarvik/theme/tw";
import { View } from "react-native";

import { Case, Page } from "./_layout";

export default function MediaPage() {
  // Each export of the illustrations module is drawn, so a new one appears by itself, but each
  // must be a component that accepts width and height. Avatar names double as React keys and have
  // to differ; they include a lower-case accented name and one with a leading space.
  return (
    <Page title="Media and brand">
      <Case name="Logo">
        <Logo width={91} height={20} />
        <Logo width={120} height={36} />
        <Logo width={320} height={111} color={theme.color("black")} />
        <View style={tw`items-start rounded-lg bg-primary p-4`}>
          <Logo width={120} height={36} color={theme.color("white")} />
        </View>
      </Case>
      <Case name="LogoAnimation">
        <View style={tw`flex-row items-end gap-x-4`}>
          {[42, 56, 64, 104].map((size) => (
            <LogoAnimation key={size} size={size} />
          ))}
        </View>
      </Case>
      <Case name="Avatar">
        <View style={tw`flex-row gap-x-3`}>
          {["amélie", " jonas", "Zoë", "Wu", ""].map((name) => (
            <Avatar key={name} name={name} />
          ))}
        </View>
      </Case>
      <Case name="Illustrations">
        <View style={tw`flex-row flex-wrap gap-3`}>
          {Object.entries(illustrations).map(([name, Drawing]) => (
            <Drawing key={name} width={105} height={105} />
          ))}
        </View>
      </Case>
    </Page>
  );
}
