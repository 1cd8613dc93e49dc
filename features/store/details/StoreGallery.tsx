import { useState } from "react";
import { Pressable, View } from "react-native";
import Images from "lucide-react-native/icons/images";

import { hasPictures, type ParsedStorageSpot, pictureUri } from "@/features/booking";
import { FullScreenImageSlider } from "@tarvik/rn-components/FullScreenImageSlider";
import { Label3 } from "@tarvik/rn-components/typography";
import { useControlLabels } from "@tarvik/rn-components/useControlLabels";
import { tw } from "@tarvik/theme/tw";
import { notEmpty } from "@tarvik/utils/notEmpty";

import { StorePicture } from "../StorePicture";

/** A photo of the store. A tap shows all its pictures on the full screen. */
export function StoreGallery({ store }: { store: ParsedStorageSpot }) {
  const labels = useControlLabels();
  const [index, setIndex] = useState(0);
  const [isOpen, setIsOpen] = useState(false);
  const { thumbnail, productImages, type } = store;
  const uuids = [thumbnail?.externalId, ...(productImages ?? []).map((image) => image?.externalId)]
    .filter(notEmpty)
    .filter((uuid, position, all) => all.indexOf(uuid) === position);
  const canOpen = hasPictures() && uuids.length > 0;
  const count = canOpen && uuids.length > 1 ? uuids.length : undefined;
  return (
    <>
      <Pressable
        accessibilityLabel={canOpen ? `${labels.pictures} ${count ?? ""}`.trim() : undefined}
        accessibilityRole={canOpen ? "button" : undefined}
        accessible={canOpen}
        disabled={!canOpen}
        onPress={() => setIsOpen(true)}
        // Don't stretch this next to a taller text, or the count would slip below the picture.
        style={({ pressed }) => tw`self-start ${pressed ? "opacity-80" : ""}`}
      >
        <StorePicture
          height={376}
          isFirst
          style={tw`h-[94px] w-[70px] rounded-lg`}
          type={type}
          uuid={thumbnail?.externalId}
          width={280}
        />
        {count && (
          <View
            style={tw`absolute bottom-1 right-1 flex-row items-center gap-0.5 rounded bg-white px-1`}
          >
            <Images {...tw`h-3 w-3 text-neutral-800`} />
            <Label3>{count}</Label3>
          </View>
        )}
      </Pressable>
      <FullScreenImageSlider
        currentIndex={index}
        images={uuids.map((uuid) => ({ uri: pictureUri({ uuid, width: 1024, height: 682 }) }))}
        onClose={() => setIsOpen(false)}
        onItemChange={setIndex}
        visible={isOpen}
      />
    </>
  );
}
