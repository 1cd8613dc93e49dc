import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Form } from "@tarvik/rn-components/Form";
import { inputLook } from "@tarvik/rn-components/inputLook";
import { Skeleton } from "@tarvik/rn-components/Skeleton";
import { useHover } from "@tarvik/rn-components/useHover";
import { styleFromInputState } from "@tarvik/theme/interactionStyles";
import { useIsScreenFocused } from "@tarvik/navigation/useScreenFocus";
import { SOMETHING_WENT_WRONG } from "@tarvik/rn-app/somethingWentWrong";
import { theme } from "@tarvik/theme/theme";
import { tw } from "@tarvik/theme/tw";
import { memo, useCallback, useEffect, useId, useRef, useState } from "react";
import { View, type StyleProp, type ViewStyle } from "react-native";
import { create } from "zustand";

import { useCardSdk } from "./StripeProvider";

export interface FormCardInputProps {
  onChange: (state: { isCardValid: boolean }) => void;
  onFocus?: () => void;
  hidePostalCode?: boolean;
  viewStyle?: StyleProp<ViewStyle>;
}

/**
 * The newest card field. The service only works with that one, so a field on a screen below would
 * stop working.
 */
const useNewestField = create<{ id?: string }>(() => ({}));

/**
 * The fields for a card's number, expiry date and code. The app only learns whether they are
 * complete.
 */
export const FormCardInput = memo(function FormCardInput({
  onChange,
  onFocus,
  hidePostalCode = true,
  viewStyle,
}: FormCardInputProps) {
  const { t } = useTranslation("payments");
  const { sdk, hasFailed, retry } = useCardSdk();
  const id = useId();
  const isOnTop = useIsScreenFocused();
  // If a screen without a card field opens above, this field stays, and with it the card that was
  // typed.
  const isNewest = useNewestField((state) => state.id === id);
  useEffect(() => {
    if (!isOnTop || useNewestField.getState().id === id) return;
    // Remove the field of the other screen first. If Android did both at once, it would add the new
    // field before it removes the old one, and the service would then know of none.
    useNewestField.setState({ id: undefined });
    const timer = setTimeout(() => useNewestField.setState({ id }));
    return () => clearTimeout(timer);
  }, [isOnTop, id]);
  const box = useRef<View>(null);
  const hovered = useHover(box);
  const [focused, setFocused] = useState(false);
  const report = useCallback((isCardValid: boolean) => onChange({ isCardValid }), [onChange]);
  // When the field is removed, its content is lost, and an empty field may not report that.
  useEffect(() => {
    if (!isNewest) report(false);
  }, [isNewest, report]);

  return (
    <Form
      label={t("cmp.formCardInput.label")}
      message={!sdk && hasFailed && t(SOMETHING_WENT_WRONG)}
      onPressMessage={retry}
      viewStyle={viewStyle}
    >
      <View
        ref={box}
        style={[
          styleFromInputState<ViewStyle>(inputLook, { hovered, focused, disabled: false }),
          tw`justify-center overflow-hidden px-0 py-0`,
        ]}
      >
        {sdk && isNewest ? (
          <sdk.CardField
            postalCodeEnabled={!hidePostalCode}
            errorColor={theme.color("red-700")}
            // iPhones zoom in on fields with smaller text.
            fontSize={process.env.EXPO_OS === "web" ? 16 : 14}
            style={tw`h-[46px] w-full`}
            onChange={report}
            onFocus={() => {
              setFocused(true);
              onFocus?.();
            }}
            onBlur={() => setFocused(false)}
          />
        ) : (
          !hasFailed && <Skeleton style={tw`mx-4 h-3 w-40`} />
        )}
      </View>
      {sdk?.CardHint ? <sdk.CardHint /> : null}
    </Form>
  );
});
