import { useRef, useState } from "react";

import { OwnerPage } from "@/features/reservation";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { AppRoute } from "@tarvik/navigation/appRoute";
import { useMainNavigation } from "@tarvik/navigation/useMainNavigation";
import { useRouteParams } from "@tarvik/navigation/useRouteParams";
import { SOMETHING_WENT_WRONG } from "@tarvik/rn-app/somethingWentWrong";
import { useToast } from "@tarvik/rn-components/useToast";
import { useOnMountEffect } from "@tarvik/utils/useOnMountEffect";

import { AddFeedback } from "../cancel/AddFeedback";
import { isFeedbackEnough } from "../cancel/feedbackRules";
import { ReportSubmitted } from "./ReportSubmitted";
import { useReportReasons } from "./useReportReasons";

export const ReportSteps = { Details: 0, Submitted: 1 } as const;
type ReportStep = (typeof ReportSteps)[keyof typeof ReportSteps];

/** Lets customers report in confidence that a store asked for something that it shouldn't. */
export function ReportScreen({ initialStep }: { initialStep?: ReportStep }) {
  const { params } = useRouteParams<{ reservationId: string; reason?: string }>();
  const { reservationId } = params;
  const reason = useReportReasons().find(({ key }) => key === params.reason);
  if (!reason) return <BackToBooking />;
  return (
    <OwnerPage>
      {(_, goBack) => <Report {...{ reservationId, reason, goBack, initialStep }} />}
    </OwnerPage>
  );
}

interface ReportProps {
  reservationId: string;
  reason: ReturnType<typeof useReportReasons>[number];
  goBack: () => void;
  initialStep?: ReportStep;
}

function Report({ reservationId, reason, goBack, initialStep }: ReportProps) {
  const { t } = useTranslation("rn-app");
  const toast = useToast();
  const [step, setStep] = useState<ReportStep>(initialStep ?? ReportSteps.Details);
  const [details, setDetails] = useState("");
  const [isSending, setIsSending] = useState(false);
  const failure = useRef("");
  if (step === ReportSteps.Submitted) return <ReportSubmitted onDone={goBack} />;

  async function submit() {
    setIsSending(true);
    toast.hide(failure.current);
    try {
      await reason.onPress({ reservationId, details: details.trim(), storeId: "" });
      setStep(ReportSteps.Submitted);
    } catch {
      failure.current = toast.error(t(SOMETHING_WENT_WRONG));
    }
    setIsSending(false);
  }
  return (
    <AddFeedback
      selectedReason={reason.key}
      feedback={details}
      setFeedback={setDetails}
      canEdit={false}
      canContinue={isFeedbackEnough(reason.key, details)}
      loading={isSending}
      cta={reason.text}
      goBack={goBack}
      nextStep={() => void submit()}
    />
  );
}

/** Opens the booking if the link doesn't name anything that can be reported. */
function BackToBooking() {
  const navigation = useMainNavigation();
  const { params } = useRouteParams<{ reservationId: string; reservationNonce?: string }>();
  const { reservationId, reservationNonce } = params;
  useOnMountEffect(() =>
    navigation.returnTo(AppRoute.Confirmation, { reservationId, reservationNonce }),
  );
  return null;
}
