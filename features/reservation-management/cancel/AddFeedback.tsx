import Pencil from "lucide-react-native/icons/pencil";
import { Pressable } from "react-native";

import { RefundReason } from "@/api/enums";
import { BookingColumn } from "@/features/reservation";
import { Trans } from "@tarvik/i18n/Trans";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AlertBanner } from "@tarvik/rn-components/AlertBanner";
import { Button } from "@tarvik/rn-components/Button";
import { FormInput } from "@tarvik/rn-components/FormInput";
import { KeyboardSafeView } from "@tarvik/rn-components/KeyboardSafeView";
import { getTextGrowth } from "@tarvik/rn-components/limitTextGrowth";
import { Text } from "@tarvik/rn-components/Text";
import { Paragraph1, Paragraph2, Title2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { MOST_CHARACTERS } from "./feedbackRules";

interface Props {
  selectedReason: RefundReason | undefined;
  feedback: string;
  setFeedback: (text: string) => void;
  canContinue: boolean;
  loading: boolean;
  nextStep: () => void;
  goBack: () => void;
  changeReservation?: () => void;
  /** Shows a link that leads to changing the booking instead of cancelling it. */
  canEdit?: boolean;
  /** The button's text. */
  cta?: string;
}

/** Asks the customer to explain the chosen reason in a few words. */
export function AddFeedback({
  selectedReason,
  feedback,
  setFeedback,
  canContinue,
  loading,
  nextStep,
  goBack,
  changeReservation,
  canEdit = true,
  cta,
}: Props) {
  const { t } = useTranslation();
  const isAboutCash = selectedReason === RefundReason.PaidWithCashInstead;
  return (
    <KeyboardSafeView>
      <BookingColumn
        onGoBack={goBack}
        actions={
          <>
            {isAboutCash && (
              <Paragraph2 style={tw`text-center text-neutral-800`}>
                {t("cmp.pickCancellationReason.paidWithCash.wontShareWithPartner")}
              </Paragraph2>
            )}
            <Button color="red" disabled={!canContinue} loading={loading} onPress={nextStep}>
              {cta ??
                t(
                  isAboutCash
                    ? "cmp.pickCancellationReason.paidWithCash.cancelAndGetRefund"
                    : "cmp.pickCancellationReason.continue",
                )}
            </Button>
          </>
        }
      >
        <Title2 level={1} style={tw`mt-5`}>
          {t(
            isAboutCash
              ? "cmp.pickCancellationReason.paidWithCash.title2"
              : "cmp.pickCancellationReason.why",
          )}
        </Title2>
        {canEdit && !isAboutCash && (
          <AlertBanner
            as={Pressable}
            role="link"
            type="MEDIUM"
            leftIcon={<Pencil />}
            onPress={changeReservation}
            viewStyle={tw`mt-4 p-3`}
            message={
              <Trans
                i18nKey="cmp.pickCancellationReason.banner4"
                components={{ 1: <Text style={tw`font-bold text-primary`} /> }}
              />
            }
          />
        )}
        {isAboutCash && (
          <Paragraph1 style={tw`mt-2 text-neutral-800`}>
            {t("cmp.pickCancellationReason.paidWithCash.banner2")}
          </Paragraph1>
        )}
        <FormInput
          label={t(
            isAboutCash
              ? "cmp.pickCancellationReason.paidWithCash.addComment"
              : "cmp.pickCancellationReason.provideReason",
          )}
          autoFocus
          multiline
          numberOfLines={4}
          maxLength={MOST_CHARACTERS}
          defaultValue={feedback}
          onChangeText={setFeedback}
          placeholder={
            isAboutCash ? t("cmp.pickCancellationReason.paidWithCash.placeholder") : undefined
          }
          inputStyle={[tw`py-3`, { height: 112 * getTextGrowth(), textAlignVertical: "top" }]}
          viewStyle={tw`mt-5`}
        />
      </BookingColumn>
    </KeyboardSafeView>
  );
}
