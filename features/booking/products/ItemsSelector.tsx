import type { ImageProps } from "@tarvik/rn-components/Image";
import { Separator } from "@tarvik/rn-components/Separator";
import { tw } from "@tarvik/theme/tw";
import { Fragment } from "react";
import { View, type StyleProp, type ViewStyle } from "react-native";

import type { ProductType } from "@/api/enums";

import { type BagSelectorLook, LabeledBagSelector } from "./LabeledBagSelector";
import {
  BAG_TYPES,
  changeQuantity,
  getMinQuantity,
  isProductAccepted,
  type ProductLine,
} from "./products";
import { getTranslatedProductDescription, getTranslatedProductName } from "./productTexts";

const pictures: Record<(typeof BAG_TYPES)[number], ImageProps["source"]> = {
  BAG_COMPACT: require("./pictures/purse.svg"),
  BAG_STANDARD: require("./pictures/suitcase.svg"),
  BAG_ODDSIZE: require("./pictures/oddsize.svg"),
};

interface StoreProduct {
  type?: ProductType | null;
  /** In hundredths of the currency's unit. */
  price?: number | null;
}

export interface ItemsSelectorProps extends BagSelectorLook {
  items: readonly ProductLine[];
  onUpdate: (items: ProductLine[]) => void;
  /** If absent, every size can be chosen. */
  availableProducts?: readonly (StoreProduct | null)[] | null;
  /** The store is full, so numbers can only be reduced. */
  isOutOfCapacity?: boolean;
  currency?: string | null;
  showImage?: boolean;
  showPrice?: boolean;
  /** Shows what is booked, even if the store no longer takes it. */
  isEditingReservation?: boolean;
  hideExcludedProducts?: boolean;
  canBeZero?: boolean;
  style?: StyleProp<ViewStyle>;
  selectorStyle?: StyleProp<ViewStyle>;
}

/** Lets people choose how many bags of each size they have. */
export function ItemsSelector({
  items,
  onUpdate,
  availableProducts,
  isOutOfCapacity = false,
  currency,
  showImage = true,
  showPrice = false,
  isEditingReservation = false,
  hideExcludedProducts = false,
  canBeZero = false,
  style,
  selectorStyle,
  ...look
}: ItemsSelectorProps) {
  const types = BAG_TYPES.filter(
    (type) => !hideExcludedProducts || isProductAccepted(type, availableProducts),
  );
  return (
    <View style={style}>
      {types.map((type, index) => {
        const isExcluded = !isProductAccepted(type, availableProducts);
        const quantity = items.find((item) => item.type === type)?.quantity;
        const rules = { type, availableProducts, canBeZero };
        return (
          <Fragment key={type}>
            {index > 0 && <Separator />}
            <LabeledBagSelector
              {...look}
              testID={`labeled-bag-selector-${type}`}
              title={getTranslatedProductName(type)}
              subtitle={getTranslatedProductDescription(type, isExcluded && !isEditingReservation)}
              value={isExcluded && !isEditingReservation ? 0 : (quantity ?? 0)}
              min={getMinQuantity(items, rules)}
              max={isOutOfCapacity ? quantity : undefined}
              disabled={isExcluded}
              setValue={(next) => onUpdate(changeQuantity(items, { ...rules, quantity: next }))}
              price={availableProducts?.find((product) => product?.type === type)?.price}
              showPrice={showPrice}
              currency={currency}
              image={showImage ? pictures[type] : undefined}
              style={[tw`py-4`, selectorStyle]}
            />
          </Fragment>
        );
      })}
    </View>
  );
}
