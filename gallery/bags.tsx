import { ImageSlider } from "@tarvik/rn-components/ImageSlider";
import { Caption } from "@tarvik/rn-components/typography";
import { StoreTag, StoreTagList } from "@tarvik/stores/StoreTag";
import { StoreTagType } from "@tarvik/stores/storeTags";
import { tw } from "@tarvik/theme/tw";
import { useState } from "react";
import { View } from "react-native";

import { ItemsSelector, type ItemsSelectorProps } from "@/features/booking/products/ItemsSelector";
import {
  getLockerImages,
  getLockerTranslatedDescription,
} from "@/features/booking/products/lockerSizes";
import type { ProductLine } from "@/features/booking/products/products";

import { Case, Page } from "./_layout";

function Bags(props: Partial<ItemsSelectorProps>) {
  const [items, setItems] = useState<ProductLine[]>([
    { type: "BAG_STANDARD", quantity: 2 },
    { type: "BAG_COMPACT", quantity: 0 },
  ]);
  return <ItemsSelector {...props} items={items} onUpdate={setItems} />;
}

export default function BagsPage() {
  return (
    <Page title="Bags, lockers, store badges">
      <Case name="ItemsSelector">
        <Bags />
      </Case>
      <Case name="ItemsSelector: prices, no odd sizes">
        <Bags
          showPrice
          currency="EUR"
          availableProducts={[
            { type: "BAG_STANDARD", price: 590 },
            { type: "BAG_COMPACT", price: 390 },
          ]}
        />
      </Case>
      <Case name="ItemsSelector: out of capacity, without pictures">
        <Bags isOutOfCapacity showImage={false} />
      </Case>
      <Case name="Locker sizes">
        {["7x44x31", "18x44x61", "38x32x61", "55x40x60", "85x40x60", ""].map((size) => (
          <View key={size}>
            <View style={tw`h-[132px]`}>
              <ImageSlider images={getLockerImages(size).map((src) => ({ src, fit: "contain" }))} />
            </View>
            <Caption style={tw`text-center`}>{getLockerTranslatedDescription(size)}</Caption>
          </View>
        ))}
      </Case>
      <Case name="StoreTag">
        {Object.values(StoreTagType).map((type) => (
          <StoreTag key={type} type={type} />
        ))}
      </Case>
      <Case name="StoreTagList">
        <StoreTagList
          tags={[
            { type: StoreTagType.Featured },
            { type: StoreTagType.OpenLate },
            { type: StoreTagType.MostPopular },
          ]}
        />
      </Case>
    </Page>
  );
}
