import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { Popup, PopupActions, PopupHeader, type PopupProps } from "@tarvik/rn-components/Popup";
import { tw } from "@tarvik/theme/tw";

interface Props extends Omit<PopupProps, "name" | "children"> {
  onConfirm: () => void;
  onCancel: () => void;
  isRemoving?: boolean;
}

export function RemovePaymentMethodModal({
  onConfirm,
  onCancel,
  isRemoving = false,
  ...popupProps
}: Props) {
  const { t } = useTranslation("payments");
  return (
    <Popup {...popupProps} name="RemovePaymentMethodModal">
      <PopupHeader
        title={t("cmp.paymentMethodRemoveModal.title")}
        text={t("cmp.paymentMethodRemoveModal.description")}
        onDismiss={popupProps.onDismiss}
      />
      <PopupActions style={tw`gap-2 pt-0`}>
        <Button color="red" loading={isRemoving} onPress={onConfirm}>
          {t("cmp.paymentMethodRemoveModal.removePaymentMethod")}
        </Button>
        <Button color="black" disabled={isRemoving} onPress={onCancel} variant="ghost">
          {t("cmp.paymentMethodRemoveModal.cancel")}
        </Button>
      </PopupActions>
    </Popup>
  );
}
