import { ItemsSelector, type ProductLine, type Reservation } from "@/features/booking";

import { type EditedStay, toExtraProducts } from "./editRules";

interface Props {
  reservation: Reservation;
  stay: EditedStay;
  isOutOfCapacity: boolean;
  setExtraProducts: (extraProducts: ProductLine[]) => void;
}

export function EditItems({ reservation, stay, isOutOfCapacity, setExtraProducts }: Props) {
  return (
    <ItemsSelector
      canBeZero
      isEditingReservation
      availableProducts={reservation.store?.products}
      isOutOfCapacity={isOutOfCapacity}
      items={stay.products}
      onUpdate={(picked) => setExtraProducts(toExtraProducts(reservation, picked))}
    />
  );
}
