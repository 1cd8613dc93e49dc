import type { ReactNode } from "react";
import { View } from "react-native";
import type { LucideIcon } from "lucide-react-native";
import Clock from "lucide-react-native/icons/clock";
import MapPin from "lucide-react-native/icons/map-pin";

import {
  getDirectionsText,
  type ParsedStorageSpot,
  pictureUri,
  useBasket,
} from "@/features/booking";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { storeNow } from "@tarvik/opening-hours/storeNow";
import { ImageSlider } from "@tarvik/rn-components/ImageSlider";
import { Skeleton } from "@tarvik/rn-components/Skeleton";
import { Label1, Paragraph2, Title3 } from "@tarvik/rn-components/typography";
import { useStoreNickname } from "@tarvik/stores/storeNickname";
import { StoreTagList } from "@tarvik/stores/StoreTag";
import { theme } from "@tarvik/theme/theme";
import { tw } from "@tarvik/theme/tw";
import { notEmpty } from "@tarvik/utils/notEmpty";

import { OpeningHoursTag } from "@tarvik/stores/OpeningHoursTag";
import { getHoursText, openingForStay } from "@tarvik/stores/openingTexts";
import { StayFields } from "@/features/stay";
import { StoreFacts } from "./StoreFacts";
import { StorePicture } from "./StorePicture";

const PICTURE_HEIGHT = 260;

export function StoreDetails({ store }: { store: ParsedStorageSpot }) {
  const { t } = useTranslation();
  const name = useStoreNickname({ store, productSuffix: "LUGGAGE_STORAGE" });
  const hasChosenDates = useBasket(({ basket }) => basket.hasChangedDates);
  const { openingInfo, tags } = store;
  return (
    <>
      <Pictures store={store} />
      <View style={tw`gap-5 p-5`}>
        <View style={tw`gap-1.5`}>
          <Title3 level={1} style={tw`text-black`}>
            {name}
          </Title3>
          <StoreFacts store={store} />
          {tags.length > 0 && <StoreTagList tags={tags.map(({ key }) => ({ type: key }))} />}
        </View>
        {/* A locker's sizes and days are chosen on its own page. */}
        {!store.isLocker && (
          <StayFields store={store} style={tw`rounded-xl border border-neutral-200`} />
        )}
        <Fact Icon={Clock} title={t("cmp.storeOpeningHoursAccordion.openingHours")}>
          <Paragraph2 style={tw`text-black`}>
            {getHoursText(openingInfo, storeNow(store))}
          </Paragraph2>
          <OpeningHoursTag {...openingForStay(openingInfo, hasChosenDates)} numberOfLines={2} />
        </Fact>
        <Fact Icon={MapPin} title={getDirectionsText(store)}>
          <Paragraph2 style={tw`text-neutral-800`}>
            {t("screen.locationDetails.addressAfterBooking")}
          </Paragraph2>
        </Fact>
      </View>
    </>
  );
}

function Pictures({ store: { thumbnail, productImages } }: { store: ParsedStorageSpot }) {
  const ids = [thumbnail?.externalId, ...(productImages ?? []).map((image) => image?.externalId)];
  const images = ids
    .filter(notEmpty)
    .map((uuid) => ({ src: { uri: pictureUri({ uuid, width: 1024, height: 682 }) } }));
  const height = PICTURE_HEIGHT;
  if (images.length < 2) {
    return <StorePicture height={682} style={{ height }} uuid={ids[0]} width={1024} />;
  }
  return (
    <View style={{ height }}>
      <ImageSlider allowFullScreen height={height} images={images} />
    </View>
  );
}

function Fact({ Icon, title, children }: { Icon: LucideIcon; title: string; children: ReactNode }) {
  return (
    <View style={tw`flex-row gap-3`}>
      <Icon color={theme.color("primary")} size={20} style={tw`mt-0.5`} />
      <View style={tw`flex-1 gap-0.5`}>
        <Label1 style={tw`text-black`}>{title}</Label1>
        {children}
      </View>
    </View>
  );
}

export function StoreDetailsSkeleton() {
  return (
    <View aria-busy>
      <Skeleton style={[tw`rounded-none`, { height: PICTURE_HEIGHT }]} />
      <View style={tw`gap-5 p-5`}>
        <View style={tw`gap-3`}>
          <Skeleton style={tw`h-6 w-64`} />
          <Skeleton style={tw`h-4 w-36`} />
        </View>
        <Skeleton style={tw`h-12 rounded-xl`} />
        <Skeleton style={tw`h-10 w-52`} />
        <Skeleton style={tw`h-10 w-60`} />
      </View>
    </View>
  );
}
