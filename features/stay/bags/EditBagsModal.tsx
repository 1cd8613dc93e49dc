import type { ParsedStorageSpot, ProductLine } from "@/features/booking";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { lazyPart } from "@tarvik/rn-app/lazyPart";
import { ResponsiveSlideIn } from "@tarvik/rn-components/ResponsiveSlideIn";
import { tw } from "@tarvik/theme/tw";

import { FormLoading } from "../FormLoading";

export const BagsEditor = lazyPart(
  async () => (await import("./BagsEditor")).BagsEditor,
  <FormLoading />,
);

interface EditBagsModalProps {
  visible: boolean;
  /** The owner must hide the modal then. */
  onSave: (products: ProductLine[]) => void;
  onDismiss: () => void;
  initialProducts?: readonly ProductLine[];
  /** What the store takes. If absent, people can choose all sizes. */
  availableProducts?: ParsedStorageSpot["products"];
  /** If given, the store's prices show in this currency. */
  currency?: string;
}

/** Asks how many bags people have, and of which size. */
export function EditBagsModal({ visible, onDismiss, ...editorProps }: EditBagsModalProps) {
  const { t } = useTranslation();
  return (
    <ResponsiveSlideIn
      content={<BagsEditor {...editorProps} />}
      contentStyle={tw`shrink p-0`}
      name="EditBagsModal"
      onDismiss={onDismiss}
      style={tw`max-h-[90%] lg:max-w-[450px]`}
      title={t("cmp.editBagsModal.subtitleV2")}
      visible={visible}
    />
  );
}
