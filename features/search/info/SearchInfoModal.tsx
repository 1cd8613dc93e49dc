import { useState } from "react";
import { useWindowDimensions } from "react-native";

import { FormLoading } from "@/features/stay";
import { Analytics } from "@tarvik/analytics/analytics";
import { InteractionEvents } from "@tarvik/analytics/interactionEvents";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { lazyPart } from "@tarvik/rn-app/lazyPart";
import { SlideIn, SlideInHeader } from "@tarvik/rn-components/SlideIn";

import type { SearchQuestion } from "./SearchInfoForm";

// Only the form is loaded later. The sheet around it opens at once, so that people see on a slow
// network that their press has counted.
export const SearchInfoForm = lazyPart(
  async () => (await import("./SearchInfoForm")).SearchInfoForm,
  <FormLoading />,
);

interface SearchInfoModalProps {
  /** The part of the search bar that was pressed. */
  question: SearchQuestion;
  /** Called when the sheet has slid out. */
  onDismiss: () => void;
}

/** Asks where, when and how many bags. The sheet opens as soon as it is mounted. */
export function SearchInfoModal({ question, onDismiss }: SearchInfoModalProps) {
  const { t } = useTranslation();
  const { height } = useWindowDimensions();
  const [isOpen, setIsOpen] = useState(true);

  const dismiss = (method: "close-button" | "drag-modal") => () => {
    Analytics.track(InteractionEvents.SearchBarModalDismissed, { method });
    setIsOpen(false);
  };
  return (
    <SlideIn
      name="SearchInfoModal"
      onDismiss={dismiss("drag-modal")}
      onExitAnimationFinish={onDismiss}
      style={{ height: height * 0.94 }}
      visible={isOpen}
    >
      <SlideInHeader
        onDismiss={dismiss("close-button")}
        title={t("modal.searchInfoModal.location.title")}
      />
      <SearchInfoForm
        onClose={dismiss("close-button")}
        onDone={() => setIsOpen(false)}
        question={question}
      />
    </SlideIn>
  );
}
