import { tw } from "@tarvik/theme/tw";
import { memo, useCallback, useEffect, useState } from "react";
import { View } from "react-native";

import { CardFormHolderNameInput } from "./CardFormHolderNameInput";
import { FormCardInput } from "./FormCardInput";

export interface CardFormState {
  cardHolderName: string;
  isCardHolderNameValid: boolean;
  isCardValid: boolean;
  /** The customer may have typed something, which would be lost if the form closed. */
  isBegun: boolean;
}

export interface CardFormProps {
  initialCardHolderName?: string;
  autoFocus?: boolean;
  /** The customer has pressed "Pay", so show what is missing. */
  isChecked?: boolean;
  /** Must stay the same function while the form is shown, such as a state setter. */
  onChange: (state: CardFormState) => void;
}

export const CardForm = memo(
  function CardForm({
    initialCardHolderName = "",
    autoFocus = true,
    isChecked,
    onChange,
  }: CardFormProps) {
    const [state, setState] = useState<CardFormState>({
      cardHolderName: initialCardHolderName,
      isCardHolderNameValid: false,
      isCardValid: false,
      isBegun: false,
    });
    useEffect(() => onChange(state), [onChange, state]);

    const changeName = useCallback(
      (cardHolderName: string, isCardHolderNameValid: boolean) =>
        setState((previous) => ({ ...previous, cardHolderName, isCardHolderNameValid })),
      [],
    );
    const begin = useCallback(() => setState((previous) => ({ ...previous, isBegun: true })), []);
    const changeCard = useCallback(
      ({ isCardValid }: { isCardValid: boolean }) =>
        setState((previous) => ({ ...previous, isCardValid })),
      [],
    );

    return (
      <View onFocus={begin}>
        <CardFormHolderNameInput
          initialCardHolderName={initialCardHolderName}
          autoFocus={autoFocus}
          isChecked={isChecked}
          onChange={changeName}
        />
        <FormCardInput viewStyle={tw`mt-4`} onChange={changeCard} onFocus={begin} />
      </View>
    );
  },
  (previous, next) =>
    previous.initialCardHolderName === next.initialCardHolderName &&
    previous.isChecked === next.isChecked,
);
