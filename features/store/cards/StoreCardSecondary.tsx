/*
 * Lays out a store as a stack of lines, several of which are buttons with a callback of their own:
 * protection, distance, opening hours and reviews. The card keeps no state and opens nothing
 * itself, so the parent decides what each press does. Name, opening status and the texts come from
 * hooks, the other values straight from the store. PriceLine, Line and Column are its building
 * blocks, and a line without data is left out or shortened.
 */
import type { ReactNode } from "react";
import { Pressable, type StyleProp, View, type ViewStyle } from "react-native";
import ShieldCheck from "lucide-react-native/icons/shield-check";

import { isStoreNewOnTarvik, type ParsedStorageSpot, poiToString } from "@/features/booking";
import { useTarvikGlobalValues } from "@tarvik/i18n/globalValues";
import { useLocale, usePlaceTranslation, useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { Separator } from "@tarvik/rn-components/Separator";
import { Text } from "@tarvik/rn-components/Text";
import { Caption, Label2, Paragraph2, Title5 } from "@tarvik/rn-components/typography";
import { useStoreNickname } from "@tarvik/stores/storeNickname";
import { useStoreTypeText } from "@tarvik/stores/storeTypes";
import { tw } from "@tarvik/theme/tw";
import { trimText } from "@tarvik/utils/trimText";

import { useStayOpening } from "../hours/useStayOpening";
import { NewPartnerPromotionBanner } from "../promotions/NewPartnerPromotionBanner";
import { StoreRating } from "../reviews/StoreRating";

interface StoreCardSecondaryProps {
  /**
   * Rating, distance and price are read from this object as they are, so the parent has to pass a
   * new one when they change.
   */
  store: ParsedStorageSpot;
  /** The name of the searched place. Without it, the card tells no distance. */
  origin?: string;
  onPressNearby: () => void;
  onPressTarvikShield: () => void;
  onPressOpenHours: () => void;
  onPressReviews: () => void;
  onPressCTA: () => void;
  style?: StyleProp<ViewStyle>;
}

/**
 * Limits the whole text that poiToString makes from place and distance, not the place's name
 * alone.
 */
const LONGEST_ORIGIN = 40;

/** The card of the chosen store, shown on the map in wide windows. */
export function StoreCardSecondary({
  store,
  origin,
  onPressNearby,
  onPressTarvikShield,
  onPressOpenHours,
  onPressReviews,
  onPressCTA,
  style,
}: StoreCardSecondaryProps) {
  const { t } = useTranslation();
  const { locale } = useLocale();
  const [translatePlace] = usePlaceTranslation();
  // Comes from the global values and not from the store, so the amount doesn't depend on which
  // store is chosen.
  const { tarvikShieldProtection: insuranceAmount } = useTarvikGlobalValues();
  const name = useStoreNickname({ store, productSuffix: "LUGGAGE_STORAGE" });
  // May be undefined, which is why colour, text and extra are read with `?.` below. The extra part
  // brings its own leading space, so none is left over without it.
  const opening = useStayOpening(store);
  // A distance of 0 counts as unknown: with an origin and 250 the distance line shows, with 0 it
  // doesn't. A missing review count goes to StoreRating unchanged, but becomes Infinity for the
  // banner, so that it doesn't pass for a store without reviews.
  const { isLocker, distance, formattedLowestPrice, rating, reviewCount } = store;
  // The distance line shares a fragment with the separator above it. Both go together, or two
  // separators would follow each other. In the row below, the hours take the spare width and
  // shrink if needed, while the rating keeps its own width.
  return (
    <View style={[tw`gap-3 rounded-xl bg-white p-5`, style]}>
      <View style={tw`gap-1`}>
        <Title5 level={2} numberOfLines={1} style={tw`text-left font-bold text-black`}>
          {name}
        </Title5>
        <PriceLine isLocker={isLocker} price={formattedLowestPrice} type={store.type} />
      </View>
      <Separator />
      <Line onPress={onPressTarvikShield}>
        <ShieldCheck {...tw`h-4 w-4 text-primary`} />
        <Paragraph2 style={tw`shrink text-black`}>
          {t("cmp.storeCardSecondary.insuranceTarvikShieldProtectionV2", { insuranceAmount })}
        </Paragraph2>
      </Line>
      {origin !== undefined && distance > 0 && (
        <>
          <Separator />
          <Line onPress={onPressNearby}>
            <Label2 style={tw`shrink font-bold text-black`}>
              {trimText(
                poiToString({ name: translatePlace(origin), distance, locale }),
                LONGEST_ORIGIN,
              )}
            </Label2>
          </Line>
        </>
      )}
      <Separator />
      <View style={tw`flex-row gap-5`}>
        <Column
          label={t("cmp.storeCardSecondary.openHours")}
          onPress={onPressOpenHours}
          style={tw`shrink grow`}
        >
          <Paragraph2 style={tw`text-neutral-800`}>
            <Text style={[tw`font-semibold`, { color: opening?.color }]}>• {opening?.text}</Text>
            {opening?.extra ? ` ${opening.extra}` : ""}
          </Paragraph2>
        </Column>
        <Column label={t("cmp.storeCardSecondary.rating")} onPress={onPressReviews}>
          <StoreRating rating={rating} reviewCount={reviewCount} size="xs" />
        </Column>
      </View>
      <NewPartnerPromotionBanner isNewOnTarvik={isStoreNewOnTarvik(reviewCount ?? Infinity)} />
      <Button onPress={onPressCTA} viewStyle={tw`mt-1`}>
        {isLocker
          ? t("cmp.storeCardSecondary.bookThisLocker")
          : t("cmp.storeCardSecondary.bookThisStore")}
      </Button>
    </View>
  );
}

/**
 * Everything sits in one Paragraph2, with the pieces nested as Text, so the limit of one line
 * holds for the whole and cuts at the end: the store type goes before the price does.
 */
function PriceLine({
  isLocker,
  price,
  type,
}: {
  isLocker: boolean;
  /**
   * May be empty. The price, its unit and the bar then go together, and the store type stands
   * alone without a stray " | ".
   */
  price: string;
  type?: string | null;
}) {
  const { t } = useTranslation();
  const typeText = useStoreTypeText(type);
  // Lockers differ twice: in this unit and in the word put before the price. A price of "€5" reads
  // as that word, "€5", the locker unit, the bar and the type; for another store it starts with
  // "€5".
  const unit = isLocker
    ? t("cmp.storeCardSecondary.pricePerDayLocker2")
    : t("cmp.storeCardSecondary.pricePerDay3");
  return (
    <Paragraph2 numberOfLines={1} style={tw`text-black`}>
      {price ? (
        <>
          {isLocker ? `${t("screen.storeCardSecondary.from")} ` : ""}
          <Text style={tw`font-semibold`}>{price}</Text>
          <Text style={tw`text-xs text-neutral-800`}> {unit}</Text>
          {" | "}
        </>
      ) : null}
      {typeText}
    </Paragraph2>
  );
}

/**
 * The whole row is one button, so don't put another pressable inside: screen readers treat the row
 * as a single element.
 */
function Line({ onPress, children }: { onPress: () => void; children: ReactNode }) {
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={tw`min-h-6 flex-row items-center gap-2`}
    >
      {children}
    </Pressable>
  );
}

interface ColumnProps {
  label: string;
  onPress: () => void;
  /**
   * Applied after the column's own gap, so the caller's values win.
   */
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/**
 * Sets no accessibilityLabel, so screen readers build the button's name from the caption and the
 * text in the children. Content without text would leave just the caption.
 */
function Column({ label, onPress, style, children }: ColumnProps) {
  return (
    <Pressable accessibilityRole="button" onPress={onPress} style={[tw`gap-0.5`, style]}>
      <Caption style={tw`text-neutral-800`}>{label}</Caption>
      {children}
    </Pressable>
  );
}
