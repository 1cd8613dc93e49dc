/*
 * Shows the logo and, after a full series of taps, a popup that asks for the access code. `shown`
 * decides which popup is visible: the entry, the message about a wrong code, or none. The tap
 * counter belongs to this component, while `codeGuard` is shared by the module and is asked both
 * before the popup opens and when a code is submitted. A right code calls `onOpen`, and the parent
 * does the rest.
 */
import { useEffect, useState } from "react";
import { Pressable } from "react-native";

import { Config } from "@tarvik/config/config";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { Input } from "@tarvik/rn-components/Input";
import { Logo } from "@tarvik/rn-components/Logo";
import { Popup, PopupActions, PopupContent, PopupHeader } from "@tarvik/rn-components/Popup";
import { tw } from "@tarvik/theme/tw";

import { codeGuard, createTapCounter, isCode } from "./accessCode";

const OPEN_MS = 30_000;

/**
 * The logo, which hides the way to the settings: staff tap it ten times in a row and enter a code.
 */
export function HiddenEntry({ onOpen }: { onOpen: () => void }) {
  // Created in the state's initializer, so that all renders share one counter.
  const [isEndOfSeries] = useState(() => createTapCounter(Date.now));
  const [shown, setShown] = useState<"entry" | "incorrect">();

  // Close the popup after a while, in case a guest has opened it by chance.
  useEffect(() => {
    if (!shown) return;
    // The time runs from the change of `shown`, so typing doesn't extend it. Going from the entry
    // to the message starts a new 30 seconds.
    const timer = setTimeout(() => setShown(undefined), OPEN_MS);
    return () => clearTimeout(timer);
  }, [shown]);

  const tap = () => {
    // `isEndOfSeries` must stay first: it has to be called on every tap, and the other conditions
    // would skip it whenever they are false.
    if (isEndOfSeries() && isCode(Config.kioskAccessCode) && codeGuard.isOpen()) setShown("entry");
  };
  const submit = (code: string) => {
    // The guard may have closed while the popup was open, so ask again. When it is closed, the
    // code isn't checked at all and the guest sees the same message as for a wrong one.
    const isRight = codeGuard.isOpen() && codeGuard.check(code, Config.kioskAccessCode);
    if (isRight) onOpen();
    else setShown("incorrect");
  };
  const close = () => setShown(undefined);

  return (
    <>
      {/* Don't announce this as a button: guests should take it for a picture. */}
      <Pressable accessible={false} tabIndex={-1} onPress={tap} testID="kiosk-logo">
        <Logo width={240} height={64} />
      </Pressable>
      <Popup name="KioskAccessCode" visible={shown === "entry"} onDismiss={close}>
        {shown === "entry" && <CodeEntry onSubmit={submit} />}
      </Popup>
      <Popup name="KioskAccessCodeIncorrect" visible={shown === "incorrect"} onDismiss={close}>
        <PopupHeader title="Incorrect Code" text="Please try again." onDismiss={close} />
      </Popup>
    </>
  );
}

function CodeEntry({ onSubmit }: { onSubmit: (code: string) => void }) {
  const { t } = useTranslation();
  // The parent mounts this only while the entry is shown, so a typed code is dropped when the
  // popup closes.
  const [code, setCode] = useState("");
  return (
    <>
      <PopupContent style={tw`pt-6`}>
        <Input
          accessibilityLabel="Enter code"
          autoFocus
          inputMode="numeric"
          placeholder="Enter code"
          secureTextEntry
          value={code}
          onChangeText={setCode}
          onSubmitEditing={() => onSubmit(code)}
        />
      </PopupContent>
      <PopupActions>
        <Button onPress={() => onSubmit(code)}>{t("kiosk.steps.starting.submitCode")}</Button>
      </PopupActions>
    </>
  );
}
