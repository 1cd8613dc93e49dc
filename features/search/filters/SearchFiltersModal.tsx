import { FormLoading } from "@/features/stay";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { lazyPart } from "@tarvik/rn-app/lazyPart";
import { ResponsiveSlideIn } from "@tarvik/rn-components/ResponsiveSlideIn";
import { tw } from "@tarvik/theme/tw";

const FiltersForm = lazyPart(
  async () => (await import("./FiltersForm")).FiltersForm,
  <FormLoading />,
);

interface SearchFiltersModalProps {
  visible: boolean;
  onDismiss: () => void;
}

export function SearchFiltersModal({ visible, onDismiss }: SearchFiltersModalProps) {
  const { t } = useTranslation();
  return (
    <ResponsiveSlideIn
      content={<FiltersForm onDone={onDismiss} />}
      contentStyle={tw`p-0`}
      name="SearchFiltersModal"
      onDismiss={onDismiss}
      title={t("modal.searchFiltersModal.title")}
      // Line the title up with the rows, on phones as in wide windows.
      titleStyle={tw`text-left lg:px-0`}
      visible={visible}
    />
  );
}
