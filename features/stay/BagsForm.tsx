import { useState } from "react";
import { ScrollView } from "react-native";

import {
  getTotalProductAmount,
  ItemsSelector,
  type ProductLine,
  productsOfStore,
  useBasket,
  useBasketProducts,
} from "@/features/booking";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { SlideInActions } from "@tarvik/rn-components/SlideIn";
import { tw } from "@tarvik/theme/tw";

import type { StayStore } from "./StayFields";

interface BagsFormProps {
  store?: StayStore;
  onDone: () => void;
}

export function BagsForm({ store, onDone }: BagsFormProps) {
  const { t } = useTranslation();
  const booked = useBasketProducts();
  const [products, setProducts] = useState<ProductLine[]>(() =>
    // Bags that the store doesn't take have no counter here: saved along, they would be invisible.
    store?.products ? productsOfStore(booked, store) : booked,
  );

  function save() {
    const isSame = products.every(
      ({ type, quantity }) =>
        quantity === (booked.find((product) => product.type === type)?.quantity ?? 0),
    );
    if (!isSame) useBasket.getState().updateProducts(products);
    onDone();
  }

  return (
    <>
      <ScrollView contentContainerStyle={tw`px-5 py-1`}>
        <ItemsSelector
          availableProducts={store?.products}
          currency={store?.currency}
          items={products}
          onUpdate={setProducts}
          showPrice={Boolean(store?.products)}
        />
      </ScrollView>
      <SlideInActions>
        <Button disabled={getTotalProductAmount(products) === 0} onPress={save}>
          {t("cmp.editBagsModal.save")}
        </Button>
      </SlideInActions>
    </>
  );
}
