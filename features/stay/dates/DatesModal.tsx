import { useTranslation } from "@tarvik/i18n/useTranslation";
import { lazyPart } from "@tarvik/rn-app/lazyPart";
import { ResponsiveSlideIn } from "@tarvik/rn-components/ResponsiveSlideIn";
import { tw } from "@tarvik/theme/tw";

import { FormLoading } from "../FormLoading";
import type { StayStore } from "../types";

export const DatesEditor = lazyPart(
  async () => (await import("./DatesEditor")).DatesEditor,
  <FormLoading />,
);

interface DatesModalProps {
  visible: boolean;
  onDismiss: () => void;
  store?: StayStore;
}

/** A sheet in which people change the basket's dates. */
export function DatesModal({ visible, onDismiss, store }: DatesModalProps) {
  const { t } = useTranslation();
  return (
    <ResponsiveSlideIn
      content={<DatesEditor onDone={onDismiss} store={store} />}
      contentStyle={tw`shrink p-0`}
      name="DatesModal"
      onDismiss={onDismiss}
      style={tw`max-h-[90%] lg:max-w-[450px]`}
      title={t("cmp.datesModal.title")}
      visible={visible}
    />
  );
}
