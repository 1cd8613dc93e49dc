import { Keyboard, View } from "react-native";
import Info from "lucide-react-native/icons/info";
import { Controller, useForm } from "react-hook-form";

import { useAcceptsDirectPayments, useStorageSpot } from "@/features/booking";
import { PaymentMethods } from "@/features/payments";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Alert } from "@tarvik/rn-components/Alert";
import { FormInput } from "@tarvik/rn-components/FormInput";
import { Paragraph1 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import { emailExp } from "@tarvik/utils/emailExp";
import { readEmail } from "@tarvik/utils/readEmail";
import { useIsOverdue } from "@tarvik/utils/useIsOverdue";

import { Layout } from "../frame/Layout";
import { Title } from "../frame/Title";
import { KioskScreen, type KioskScreenProps } from "../kioskScreens";
import { usePaymentTerminal } from "../reader/PaymentTerminalProvider";
import { useKioskTimeout } from "../visit/KioskTimeoutProvider";
import { useVisit } from "../visit/VisitProvider";
import { ScrollToField } from "./ScrollToField";

const PATIENCE_MS = 10_000;

export function PersonalInfoScreen({ setScreen }: KioskScreenProps) {
  const { t } = useTranslation();
  const { book, flow } = useVisit();
  const { resetTimeout } = useKioskTimeout();
  const { isAwaited, message } = useAwaitedReader();
  const { control, handleSubmit } = useForm({
    defaultValues: { name: "", email: "" },
    mode: "onTouched",
    shouldFocusError: false,
  });
  // On a tablet that lies on its side, the keyboard leaves no room for what is wrong with the field.
  const submit = handleSubmit(book, Keyboard.dismiss);

  const at = "kiosk.steps.personalInfo";
  const required = (text: string) => text.trim() !== "";
  return (
    <Layout
      setScreen={setScreen}
      headerProps={{ variant: "home" }}
      footerProps={{
        ctaVariant: "completeBooking",
        loading: flow.stage === "booking" || isAwaited,
        onPressContinue: () => void submit(),
        secondaryCtaVariant: "back",
        screen: KioskScreen.PersonalInfoScreen,
      }}
    >
      <ScrollToField>
        <View style={tw`w-full max-w-[640px] gap-5 self-center`}>
          <View style={tw`gap-2`}>
            <Title style={tw`text-center`}>{t(`${at}.title2`)}</Title>
            <Paragraph1 style={tw`text-center text-neutral-800`}>{t(`${at}.subtitle2`)}</Paragraph1>
          </View>
          <Alert
            type="INFO"
            icon={<Info size={20} {...tw`text-primary`} />}
            message={message ?? t(`${at}.alert3`)}
          />
          <Controller
            control={control}
            name="name"
            rules={{ validate: (text) => required(text) || t(`${at}.form.name.required`) }}
            render={({ field: { onChange, ...field }, fieldState: { error } }) => (
              <FormInput
                accessibilityLabel={t(`${at}.form.name.placeholder`)}
                autoCapitalize="words"
                autoComplete="off"
                // With suggestions, the keyboard would show the names of earlier guests.
                autoCorrect={false}
                message={error?.message}
                onBlur={field.onBlur}
                onChangeText={(text) => {
                  // On Android and iOS, the app doesn't notice other keys of the on-screen
                  // keyboard.
                  resetTimeout();
                  onChange(text);
                }}
                placeholder={t(`${at}.form.name.placeholder`)}
                ref={field.ref}
                spellCheck={false}
                value={field.value}
              />
            )}
          />
          <Controller
            control={control}
            name="email"
            rules={{
              validate: (text) =>
                !required(text)
                  ? t(`${at}.form.email.required`)
                  : emailExp.test(text.trim()) || t(`${at}.form.email.notValid`),
            }}
            render={({ field: { onChange, ...field }, fieldState: { error } }) => (
              <FormInput
                accessibilityLabel={t(`${at}.form.email.placeholder`)}
                autoCapitalize="none"
                autoComplete="off"
                autoCorrect={false}
                inputMode="email"
                message={error?.message}
                onBlur={field.onBlur}
                onChangeText={(text) => {
                  resetTimeout();
                  onChange(text);
                }}
                onSubmitEditing={() => void submit()}
                placeholder={t(`${at}.form.email.placeholder`)}
                read={readEmail}
                ref={field.ref}
                returnKeyType="done"
                spellCheck={false}
                value={field.value}
              />
            )}
          />
        </View>
      </ScrollToField>
    </Layout>
  );
}

/** If the card reader was lost after the summary, waits for it. After a while, tells the guest. */
function useAwaitedReader() {
  const { t } = useTranslation();
  const { agreement, flow } = useVisit();
  const { isReaderReady } = usePaymentTerminal();
  const acceptsCash = useAcceptsDirectPayments(useStorageSpot());
  const isAwaited =
    agreement?.paymentMethod === PaymentMethods.Reader && !isReaderReady && flow.stage === "form";
  const isLate = useIsOverdue(isAwaited, PATIENCE_MS);

  const at = "kiosk.steps.personalInfo";
  const text = acceptsCash ? t(`${at}.readerMissingCash`) : t(`${at}.readerMissing`);
  return { isAwaited, message: isLate ? text : undefined };
}
