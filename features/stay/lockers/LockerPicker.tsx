import { View } from "react-native";

import type { ProductType } from "@/api/enums";
import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { useICUTranslation } from "@tarvik/i18n/icuTranslator";
import type { ImageProps } from "@tarvik/rn-components/Image";
import { ImageSlider } from "@tarvik/rn-components/ImageSlider";
import { NumberSelector } from "@tarvik/rn-components/NumberSelector";
import { Label1, Label2, Paragraph2, Title5 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { lockerCard } from "./LockerPickerSkeleton";

export interface LockerPickerProps {
  title: string;
  description?: string;
  size: ProductType;
  /** In centimetres. */
  dimensions?: string;
  /** The price of one door for 24 hours. */
  price: string;
  /** The number of free doors. */
  available: number;
  images: ImageProps["source"][];
  quantity?: number;
  onIncrement?: () => void;
  onDecrement?: () => void;
  /** People can choose doors only before the booking. */
  mode: "pre-booking" | "post-booking";
}

const PICTURE_HEIGHT = 132;

/** The card of one size of locker doors. */
export function LockerPicker({
  title,
  description,
  size,
  dimensions,
  price,
  available,
  images,
  quantity = 0,
  onIncrement,
  onDecrement,
  mode,
}: LockerPickerProps) {
  const { t } = useICUTranslation();
  return (
    <View testID={`locker-${size}`} style={tw`${lockerCard}`}>
      <View style={[tw`w-full`, { height: PICTURE_HEIGHT }]}>
        <ImageSlider
          allowFullScreen
          fullScreenHasPadding
          height={PICTURE_HEIGHT}
          // The first picture is a drawing with measurements at its edges, so it must not be
          // cropped.
          images={images.map((src, index) => ({ src, fit: index === 0 ? "contain" : "cover" }))}
          lightMode
          onPress={(index) =>
            Analytics.track(InteractionEvents.PressedLockerImage, { size, index })
          }
          onSlide={() => Analytics.track(InteractionEvents.SwipedLockerImage, { size })}
        />
      </View>
      <View style={tw`gap-1 p-4`}>
        <View style={tw`flex-row flex-wrap items-baseline justify-between gap-x-3`}>
          <Title5 level={2} style={tw`text-left text-black`}>
            {title}
          </Title5>
          {dimensions ? (
            <Paragraph2 style={tw`text-neutral-800`}>{`${dimensions} cm`}</Paragraph2>
          ) : null}
        </View>
        {description ? <Paragraph2 style={tw`text-neutral-800`}>{description}</Paragraph2> : null}
        {available === 0 ? (
          <Paragraph2 style={tw`font-bold text-black`}>
            {t("cmp.lockerModal.unavailable")}
          </Paragraph2>
        ) : (
          <Paragraph2 style={tw`text-green-700`}>
            {t("cmp.lockerModal.lockerDoorAvailable2", { available })}
          </Paragraph2>
        )}
        {mode === "pre-booking" && (
          <View style={tw`mt-2 min-h-11 flex-row flex-wrap items-center justify-between gap-3`}>
            <Label1 style={tw`shrink text-black`}>
              {price}
              <Label2 style={tw`font-normal text-neutral-800`}>
                {`/${t("cmp.lockerModal.lockerPricing")}`}
              </Label2>
            </Label1>
            {available > 0 && (
              <NumberSelector
                accessibilityLabel={title}
                initialValue={quantity}
                max={available}
                min={0}
                onDecrement={onDecrement}
                onIncrement={onIncrement}
              />
            )}
          </View>
        )}
      </View>
    </View>
  );
}
