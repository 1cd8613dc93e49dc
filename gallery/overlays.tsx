import { Button } from "@tarvik/rn-components/Button";
import { FormInput } from "@tarvik/rn-components/FormInput";
import { Modal } from "@tarvik/rn-components/Modal";
import { ModalContent } from "@tarvik/rn-components/ModalContent";
import { Panel } from "@tarvik/rn-components/Panel";
import { PanelStep } from "@tarvik/rn-components/PanelStep";
import { Popup, PopupActions, PopupContent, PopupHeader } from "@tarvik/rn-components/Popup";
import { ResponsiveSlideIn } from "@tarvik/rn-components/ResponsiveSlideIn";
import {
  SlideIn,
  SlideInActions,
  SlideInContent,
  SlideInHeader,
} from "@tarvik/rn-components/SlideIn";
import { Tooltip } from "@tarvik/rn-components/Tooltip";
import { Paragraph1, Paragraph2, Title4 } from "@tarvik/rn-components/typography";
import { useToast } from "@tarvik/rn-components/useToast";
import { tw } from "@tarvik/theme/tw";
import { useState, type ReactNode } from "react";
import { View } from "react-native";

import { Case, Page } from "./_layout";

type Name =
  | "Modal"
  | "Popup"
  | "SlideIn"
  | "SlideIn from the right"
  | "ResponsiveSlideIn"
  | "Form in a slide-in"
  | "Long German text"
  | "Panel";

const names: Name[] = [
  "Modal",
  "Popup",
  "SlideIn",
  "SlideIn from the right",
  "ResponsiveSlideIn",
  "Form in a slide-in",
  "Long German text",
  "Panel",
];

const sentence =
  "Keep the code at hand: the store asks for it when you drop your bags and again when you collect them.";
const german =
  "Die Gepäckaufbewahrungsbestätigung wurde an Ihre E-Mail-Adresse gesendet. Bitte zeigen Sie den Buchungsbestätigungscode bei der Gepäckabgabe vor.";

export default function OverlaysPage() {
  const [open, setOpen] = useState<Name>();
  const [stacked, setStacked] = useState(false);
  const [step, setStep] = useState(0);
  const close = () => setOpen(undefined);
  const overlay = (name: Name) => ({ name, visible: open === name, onDismiss: close });

  return (
    <Page title="Overlays">
      <Case name="each opens on a press">
        {names.map((name) => (
          <Button
            key={name}
            testID={`open-${name}`}
            variant="secondary"
            onPress={() => {
              setStep(0);
              setOpen(name);
            }}
          >
            {name}
          </Button>
        ))}
      </Case>
      <Case name="Tooltip">
        <View style={tw`flex-row items-center gap-2`}>
          <Paragraph1>Bag protection</Paragraph1>
          <Tooltip title="Bag protection" message={sentence} confirmText="Got it" />
        </View>
      </Case>

      <Modal {...overlay("Modal")} centered>
        <ModalContent visible={open === "Modal"} style={tw`m-5 p-6`}>
          <Title4 style={tw`mb-2`}>A plain modal</Title4>
          <Paragraph2 style={tw`mb-4`}>{sentence}</Paragraph2>
          <Button onPress={close}>Close</Button>
        </ModalContent>
      </Modal>

      <Popup {...overlay("Popup")}>
        <PopupHeader title="Cancel this booking?" text={sentence} onDismiss={close} />
        <PopupContent>
          <Paragraph2 style={tw`text-center`}>You get €12.00 back.</Paragraph2>
        </PopupContent>
        <PopupActions>
          <Button color="red" onPress={close}>
            Cancel booking
          </Button>
        </PopupActions>
      </Popup>

      <SlideIn {...overlay("SlideIn")}>
        <SlideInHeader title="Your bags are safe" onDismiss={close} />
        <SlideInContent>
          <Paragraph1>{sentence}</Paragraph1>
        </SlideInContent>
        <SlideInActions style={tw`gap-3`}>
          <Button onPress={() => setStacked(true)}>Open another one</Button>
          <ToastButton>Show a toast</ToastButton>
        </SlideInActions>
        <Popup name="Stacked" visible={stacked} onDismiss={() => setStacked(false)}>
          <PopupHeader
            title="On top"
            text="Escape closes this one first."
            onDismiss={() => setStacked(false)}
          />
        </Popup>
      </SlideIn>

      <SlideIn {...overlay("SlideIn from the right")} fromDirection="right" style={tw`w-[280px]`}>
        <SlideInHeader title="From the right" onDismiss={close} />
        <SlideInContent>
          <Paragraph1>{sentence}</Paragraph1>
        </SlideInContent>
      </SlideIn>

      <ResponsiveSlideIn
        {...overlay("ResponsiveSlideIn")}
        title="Promo code"
        content={<Paragraph1>{sentence}</Paragraph1>}
        actions={<Button onPress={close}>Apply</Button>}
      />

      <ResponsiveSlideIn
        {...overlay("Form in a slide-in")}
        title="Promo code"
        content={<FormInput label="Code" placeholder="SUMMER26" autoCapitalize="characters" />}
        actions={<Button onPress={close}>Apply</Button>}
      />

      <ResponsiveSlideIn
        {...overlay("Long German text")}
        title="Gepäckaufbewahrungsbestätigung und Rückerstattungsbedingungen"
        content={<Paragraph1>{german}</Paragraph1>}
        actions={<Button onPress={close}>Gepäckaufbewahrung verbindlich bestätigen</Button>}
      />

      <Panel
        {...overlay("Panel")}
        onDismiss={close}
        step={step}
        onBack={() => setStep(step - 1)}
        steps={[
          <PanelStep
            key="confirm"
            title="Open your locker"
            description="Locker 14, first row"
            actionCTA="Open locker"
            onActionClick={() => setStep(1)}
          >
            <Paragraph1 style={tw`p-6`}>Stand in front of the lockers before you go on.</Paragraph1>
          </PanelStep>,
          <PanelStep
            key="done"
            title="Drop your bags"
            actionCTA="Done"
            onActionClick={close}
            secondaryActionCTA="The door stays shut"
            secondaryActionProps={{ onPress: () => setStep(0) }}
          >
            <Paragraph1 style={tw`p-6`}>Close the door firmly until it clicks.</Paragraph1>
          </PanelStep>,
        ]}
      />
    </Page>
  );
}

/** Inside the overlay, so that it finds the overlay's own toasts. */
function ToastButton({ children }: { children: ReactNode }) {
  const toast = useToast();
  return (
    <Button variant="ghost" onPress={() => toast.success("Copied to your clipboard")}>
      {children}
    </Button>
  );
}
