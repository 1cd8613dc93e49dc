import { View } from "react-native";

import type { RefundWay } from "@/features/booking";
import { formatStripeAmount } from "@tarvik/i18n/currency";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { LoadFailed } from "@tarvik/rn-app/LoadFailed";
import { Artwork } from "@tarvik/rn-components/Artwork";
import { Button } from "@tarvik/rn-components/Button";
import { CancellationIllustration } from "@tarvik/rn-components/illustrations/CancellationIllustration";
import { ClockIllustration } from "@tarvik/rn-components/illustrations/ClockIllustration";
import { MoneyIllustration } from "@tarvik/rn-components/illustrations/MoneyIllustration";
import { Loader } from "@tarvik/rn-components/Loader";
import { RadioButton } from "@tarvik/rn-components/RadioButton";
import { ResponsiveSlideIn } from "@tarvik/rn-components/ResponsiveSlideIn";
import { SettledView } from "@tarvik/rn-components/SettledView";
import { ToastPlace } from "@tarvik/rn-components/ToastsInFront";
import { Paragraph1, Title3 } from "@tarvik/rn-components/typography";
import { useIsLowWindow } from "@tarvik/rn-components/useIsLowWindow";
import { tw } from "@tarvik/theme/tw";

import type { PricedPlan } from "./cancelChange";

type Policy = RefundWay["preferredPolicy"];

export interface RefundQuestion {
  /** Absent until the back end has said what would be refunded. */
  plan: PricedPlan | undefined;
  hasFailed: boolean;
  onRetry: () => unknown;
  refundMethod: Policy | undefined;
  onChange: (method: Policy) => void;
  hasBagsAtStore: boolean;
  /** Nothing was paid, and nothing will be. */
  wasFree: boolean;
  /** Something was paid, whether or not it is refunded. */
  isPaid: boolean;
  /** The email of the account that gets the credits, if another one is signed in here, or none. */
  otherAccount: string | undefined;
}

interface Props extends RefundQuestion {
  visible: boolean;
  loading: boolean;
  onCancel: (method: Policy | undefined) => void;
  onDismiss: () => void;
}

/** Asks once more before a booking is cancelled, and says exactly what will be refunded. */
export function ChooseRefundMethodModal({
  visible,
  loading,
  onCancel,
  onDismiss,
  ...question
}: Props) {
  const { t } = useTranslation();
  const { plan, hasFailed, onRetry } = question;
  const refundWay = pickRefundWay(question);
  const isLow = useIsLowWindow();
  const actions = (
    // If the terms change and no choice is left, the buttons ignore presses for a moment. An
    // impatient second press would accept a refund that the customer hasn't read.
    <SettledView question={hasChoice(plan)} style={tw`gap-2`}>
      <Button
        color="red"
        disabled={!plan}
        loading={loading}
        onPress={() => onCancel(refundWay?.preferredPolicy)}
      >
        {t("cmp.chooseRefundMethodModal.cancelBooking")}
      </Button>
      <Button variant="ghost" disabled={loading} onPress={onDismiss}>
        {t("kiosk.modals.cancelBooking.button.keep")}
      </Button>
      <ToastPlace />
    </SettledView>
  );
  return (
    <ResponsiveSlideIn
      name="ChooseRefundMethodModal"
      visible={visible}
      // The sheet stays until the cancellation has ended. Otherwise people would press something
      // else meanwhile.
      onDismiss={loading ? undefined : onDismiss}
      headerStyle={tw`shadow-none`}
      content={
        <>
          {plan ? (
            <Question {...question} plan={plan} isBusy={loading} />
          ) : (
            <>
              <Title3 style={tw`text-center`}>
                {t("cmp.chooseRefundMethodModal.creditsTitle")}
              </Title3>
              {hasFailed ? <LoadFailed onRetry={onRetry} /> : <Loader viewStyle={tw`py-16`} />}
            </>
          )}
          {/* Buttons in a fixed place would hide the second way to get the money back. */}
          {isLow && <View style={tw`mt-5`}>{actions}</View>}
        </>
      }
      actions={isLow ? undefined : actions}
    />
  );
}

const hasChoice = (plan: PricedPlan | undefined) => plan?.kind === "refund" && plan.ways.length > 1;

function pickRefundWay({ plan, refundMethod }: Pick<RefundQuestion, "plan" | "refundMethod">) {
  const ways = plan?.kind === "refund" ? plan.ways : [];
  return ways.find(({ preferredPolicy }) => preferredPolicy === refundMethod) ?? ways[0];
}

const illustrations = {
  request: ClockIllustration,
  nothing: CancellationIllustration,
  refund: MoneyIllustration,
};

function Question(props: RefundQuestion & { plan: PricedPlan; isBusy: boolean }) {
  const { t } = useTranslation();
  const { plan, otherAccount, isPaid, wasFree, hasBagsAtStore } = props;
  const refundWay = pickRefundWay(props);
  const money = (amount: number) => formatStripeAmount(amount, plan.currency ?? "");
  const Illustration = illustrations[plan.kind];
  const isChoice = hasChoice(plan);

  function getText() {
    if (plan.kind === "request") {
      return hasBagsAtStore
        ? t("cmp.chooseRefundMethodModal.reviewedFirstAtStore")
        : t("cmp.chooseRefundMethodModal.reviewedFirst");
    }
    if (!refundWay) {
      if (wasFree) return t("cmp.chooseRefundMethodModal.wasFree");
      return isPaid
        ? t("cmp.chooseRefundMethodModal.notRefundable")
        : t("cmp.chooseRefundMethodModal.nothingPaid");
    }
    if (refundWay.money > 0) {
      const amounts = { amount: money(refundWay.money), credits: money(refundWay.credits) };
      return refundWay.credits > 0
        ? t("cmp.chooseRefundMethodModal.bothParts", amounts)
        : t("cmp.chooseRefundMethodModal.getInOriginalPayment", amounts);
    }
    const amount = money(refundWay.credits);
    return t("cmp.chooseRefundMethodModal.creditsDescription", { amount });
  }

  const title = isChoice
    ? t("cmp.chooseRefundMethodModal.title2")
    : plan.kind === "request"
      ? t("cmp.rebookAtOtherStore.buttons.requestCancellation")
      : t("cmp.chooseRefundMethodModal.creditsTitle");

  return (
    <View style={tw`items-center`}>
      <Artwork of={Illustration} width={120} />
      <Title3 style={tw`mb-2 mt-4 text-center`}>{title}</Title3>
      <View accessibilityLiveRegion="polite" style={tw`w-full`}>
        {isChoice ? (
          <Choice {...props} selected={refundWay?.preferredPolicy} money={money} />
        ) : (
          <Paragraph1 style={tw`text-center text-neutral-800`}>{getText()}</Paragraph1>
        )}
        {otherAccount && refundWay && refundWay.credits > 0 ? (
          <Paragraph1 style={tw`mt-3 text-center text-neutral-800`}>
            {t("cmp.chooseRefundMethodModal.creditsWait", { email: otherAccount })}
          </Paragraph1>
        ) : null}
      </View>
    </View>
  );
}

interface ChoiceProps {
  plan: PricedPlan;
  selected: Policy | undefined;
  onChange: (method: Policy) => void;
  money: (amount: number) => string;
  isBusy: boolean;
}

function Choice({ plan, selected, onChange, money, isBusy }: ChoiceProps) {
  const { t } = useTranslation();
  const texts = {
    REFUND_TO_CREDITS: [
      "cmp.chooseRefundMethodModal.tarvikCredits",
      "cmp.chooseRefundMethodModal.getInCreditsv2",
    ],
    REFUND_SAME_PAYMENT_METHOD: [
      "cmp.chooseRefundMethodModal.originalPaymentMethod",
      "cmp.chooseRefundMethodModal.getInOriginalPayment",
    ],
  } as const;
  const ways = plan.kind === "refund" ? plan.ways : [];
  return (
    <View accessibilityRole="radiogroup" style={tw`mt-2 gap-3`}>
      {ways.map(({ preferredPolicy, money: inMoney, credits }) => {
        const [text, secondaryText] = texts[preferredPolicy];
        return (
          <RadioButton
            key={preferredPolicy}
            options={{
              selected: preferredPolicy === selected,
              disabled: isBusy,
              onChange: () => onChange(preferredPolicy),
              text: t(text),
              secondaryText: t(secondaryText, { amount: money(inMoney + credits) }),
            }}
            customStyles={{
              container: tw`mb-0 rounded-xl border p-4`,
              containerSelected: tw`border-primary bg-indigo-100`,
              containerDefault: tw`border-neutral-200`,
            }}
          />
        );
      })}
    </View>
  );
}
