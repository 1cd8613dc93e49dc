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
  /** The owner hides the modal. */
  onSave: (products: ProductLine[]) => void;
  onDismiss: () => void;
  initialProducts?: readonly ProductLine[];
  /** What the store takes; every size where it is absent. */
  availableProducts?: ParsedStorageSpot["products"];
  /** Shows the store's prices in it. */
  currency?: string;
}

/** How many bags, and of which size. */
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
