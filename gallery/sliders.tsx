import { ImageSlider } from "@tarvik/rn-components/ImageSlider";
import { tw } from "@tarvik/theme/tw";
import { View } from "react-native";

import { Case, Page } from "./_layout";

/** A picture that needs no network. */
const picture = (hue: number, width = 800, height = 500) => ({
  uri: `data:image/svg+xml;utf8,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><rect width="100%" height="100%" fill="hsl(${hue},45%,80%)"/><rect x="30%" y="35%" width="40%" height="65%" fill="hsl(${hue},35%,55%)"/></svg>`,
  )}`,
});

const images = [250, 160, 30, 340].map((hue) => ({ src: picture(hue) }));

export default function SlidersPage() {
  return (
    <Page title="Sliders">
      <Case name="several pictures; a tap opens them on the whole screen">
        <View style={tw`-mx-5 h-[200px]`}>
          <ImageSlider images={images} allowFullScreen />
        </View>
      </Case>
      <Case name="light viewer, pictures with margins">
        <View style={tw`h-[200px]`}>
          <ImageSlider
            images={images.map((image) => ({ ...image, fit: "contain" }))}
            allowFullScreen
            lightMode
            fullScreenHasPadding
          />
        </View>
      </Case>
      <Case name="one picture">
        <View style={tw`h-[200px] overflow-hidden rounded-lg`}>
          <ImageSlider images={images.slice(0, 1)} />
        </View>
      </Case>
    </Page>
  );
}
