import { useEffect } from "react";
import { type StyleProp, useWindowDimensions, type ViewStyle } from "react-native";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Modal } from "@tarvik/rn-components/Modal";
import { ModalContent } from "@tarvik/rn-components/ModalContent";
import { prefixMatchSmallOrNative } from "@tarvik/theme/prefixMatchSmallOrNative";

import { DurationPicker, type DurationPickerProps } from "./DurationPicker";
import { useDurationModalContext } from "./durationModalContext";

interface DurationModalProps extends DurationPickerProps {
  visible: boolean;
  /** The style of the card in wide windows. */
  style?: StyleProp<ViewStyle>;
}

/** The picker above the screen. It fills a phone's screen, and is a card in wide windows. */
export function DurationModal({ visible, ...props }: DurationModalProps) {
  const { t } = useTranslation();
  const { setIsVisible } = useDurationModalContext();
  useEffect(() => setIsVisible?.(visible), [visible, setIsVisible]);
  // Reset this when the modal is unmounted, which may happen while it is open.
  useEffect(() => () => setIsVisible?.(false), [setIsVisible]);

  return (
    <Modal
      centered
      name="DurationModal"
      accessibilityLabel={t("cmp.datesModal.title")}
      onDismiss={props.onDismiss}
      transparentBackdrop={prefixMatchSmallOrNative()}
      visible={visible}
    >
      <DurationModalContent {...props} visible={visible} />
    </Modal>
  );
}

export function DurationModalContent({ visible, style, ...pickerProps }: DurationModalProps) {
  const { height } = useWindowDimensions();
  const isCompact = prefixMatchSmallOrNative();
  const card: ViewStyle = { width: "100%", maxWidth: 450, height: Math.min(height - 40, 760) };
  return (
    <ModalContent
      fullScreen={isCompact}
      style={isCompact ? undefined : [card, style]}
      visible={visible}
    >
      <DurationPicker {...pickerProps} />
    </ModalContent>
  );
}
