import { useState } from "react";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import {
  Popup,
  PopupActions,
  PopupContent,
  PopupHeader,
  type PopupProps,
} from "@tarvik/rn-components/Popup";
import { Paragraph2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

interface Props extends Omit<PopupProps, "name" | "children"> {
  onDismiss: () => void;
  /** Tells the outcome itself: the dialog closes either way. */
  onConfirm: () => Promise<unknown>;
  /** Then the confirmation's link is the only way back to them. */
  hasBagsInside?: boolean;
}

export function DeleteAccountModal({ onDismiss, onConfirm, hasBagsInside, ...props }: Props) {
  const { t } = useTranslation("rn-app");
  const [isWorking, setIsWorking] = useState(false);

  const confirm = async () => {
    setIsWorking(true);
    await onConfirm().catch(() => {});
    setIsWorking(false);
    onDismiss();
  };

  // What has begun can't be taken back: nothing may look as if it could.
  const dismiss = () => {
    if (!isWorking) onDismiss();
  };

  return (
    <Popup {...props} name="DeleteAccountModal" onDismiss={dismiss}>
      <PopupHeader
        title={t("cmp.deleteAccountModal.title")}
        showCloseButton={!isWorking}
        onDismiss={dismiss}
      />
      <PopupContent>
        {hasBagsInside && (
          <Paragraph2 style={tw`mb-3 text-center font-semibold text-black`}>
            {t("cmp.deleteAccountModal.bagsInside")}
          </Paragraph2>
        )}
        <Paragraph2 style={tw`text-center text-neutral-900`}>
          {t("cmp.deleteAccountModal.description1")}
        </Paragraph2>
        <Paragraph2 style={tw`mt-3 text-center text-neutral-900`}>
          {t("cmp.deleteAccountModal.description2")}
        </Paragraph2>
      </PopupContent>
      <PopupActions>
        <Button color="red" loading={isWorking} onPress={confirm}>
          {t("cmp.deleteAccountModal.confirm")}
        </Button>
        <Button
          variant="ghost"
          color="black"
          disabled={isWorking}
          onPress={dismiss}
          viewStyle={tw`mt-2`}
        >
          {t("cmp.deleteAccountModal.cancel")}
        </Button>
      </PopupActions>
    </Popup>
  );
}
