import { type ReactNode, useState } from "react";
import { View } from "react-native";

import type { ParsedStorageSpot } from "@/features/booking";
import { BookingColumn } from "@/features/reservation";
import { StoreSelector } from "@/features/store";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { StoreIllustration } from "@tarvik/rn-components/illustrations/StoreIllustration";
import { Loader } from "@tarvik/rn-components/Loader";
import { Paragraph1, Title2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

export interface AlternativeAction {
  title: string;
  action: () => void;
}

interface ActionsProps {
  alternative: AlternativeAction;
  loading: boolean;
  canRebook: boolean;
  onRebook: () => void;
}

interface Props extends ActionsProps {
  stores: readonly ParsedStorageSpot[];
  selectedStoreId: string | undefined;
  onSelectStore: (storeId: string) => void;
  isStoreOpeningLater?: boolean;
  onGoBack?: () => void;
}

/** Offers other stores nearby when the booked one is of no use to the customer. */
export function RebookAtOtherStore({
  stores,
  selectedStoreId,
  onSelectStore,
  isStoreOpeningLater = false,
  onGoBack,
  canRebook,
  ...actions
}: Props) {
  const { t } = useTranslation();
  const [isSelectorShown, setIsSelectorShown] = useState(false);
  return (
    <RebookFrame
      onGoBack={onGoBack}
      illustration={
        <StoreIllustration
          state={isStoreOpeningLater ? "later" : "open"}
          width={120}
          height={120}
        />
      }
      title={t(
        isStoreOpeningLater
          ? "cmp.rebookAtOtherStore.storeSelection.openingSoonTitle"
          : "cmp.rebookAtOtherStore.storeSelection.title3",
      )}
      body={t(
        isStoreOpeningLater
          ? "cmp.rebookAtOtherStore.storeSelection.openingSoonBody"
          : "cmp.rebookAtOtherStore.storeSelection.body3",
      )}
      actions={<RebookAtOtherStoreActions {...actions} canRebook={canRebook && isSelectorShown} />}
    >
      <StoreSelector
        stores={stores}
        selectedStoreId={selectedStoreId}
        onSelectStore={onSelectStore}
        onShow={() => setIsSelectorShown(true)}
        style={tw`px-5 py-2`}
      />
    </RebookFrame>
  );
}

export function RebookAtOtherStoreActions({
  alternative,
  loading,
  canRebook,
  onRebook,
}: ActionsProps) {
  const { t } = useTranslation();
  if (loading) return <Loader viewStyle={tw`py-7`} />;
  return (
    <View style={tw`gap-2`}>
      <Button disabled={!canRebook} onPress={onRebook}>
        {t("cmp.rebookAtOtherStore.buttons.rebook2")}
      </Button>
      <Button variant="ghost" onPress={alternative.action}>
        {alternative.title}
      </Button>
    </View>
  );
}

interface FrameProps {
  onGoBack?: () => void;
  illustration: ReactNode;
  title: string;
  body?: string;
  actions: ReactNode;
  children?: ReactNode;
}

/** The layout of this step, also used when there are no stores to show. */
export function RebookFrame({
  onGoBack,
  illustration,
  title,
  body,
  actions,
  children,
}: FrameProps) {
  return (
    <BookingColumn onGoBack={onGoBack} actions={actions}>
      <View style={tw`mb-6 mt-2 items-center`}>
        {illustration}
        <Title2 level={1} style={tw`mt-4 text-center`}>
          {title}
        </Title2>
        {body ? (
          <Paragraph1 style={tw`mt-2 text-center text-neutral-800`}>{body}</Paragraph1>
        ) : null}
      </View>
      {/* The cards scroll sideways up to the edges of the column. */}
      <View style={tw`-mx-5`}>{children}</View>
    </BookingColumn>
  );
}
