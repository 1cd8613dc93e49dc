/*
 * Lets one open each kind of overlay from a button of its own. Opener owns the visible flag and
 * calls its child function with name, visible and onDismiss; most of those functions spread the
 * three straight onto the overlay. A press sets the flag, and any control that calls onDismiss
 * clears it, so no overlay is opened or closed from the page itself. LockerPanel adds a step of
 * its own to that, and ToastButton sends a toast from inside an overlay. Tooltip stays outside the
 * scheme and gets only its texts.
 */
import { AppDownloadModal } from "@/features/reservation-page/offer/AppDownloadModal";
import { QueryCacheProvider } from "@tarvik/query-cache/QueryCacheProvider";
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

/**
 * Used by the modal, the popup, both plain slide-ins, one responsive slide-in and the tooltip, so
 * the same text can be compared across them. A change here shows in all of them.
 */
const sentence =
  "Keep the code at hand: the store asks for it when you drop your bags and again when you collect them.";
/**
 * Compounds such as "Gepäckaufbewahrungsbestätigung" have no space to wrap at, which shows how an
 * overlay copes with words that are long for its width.
 */
const german =
  "Die Gepäckaufbewahrungsbestätigung wurde an Ihre E-Mail-Adresse gesendet. Bitte zeigen Sie den Buchungsbestätigungscode bei der Gepäckabgabe vor.";

/**
 * AppDownloadModal gets no visible prop, so it is mounted only while its Opener is open and is
 * gone as soon as onDismiss runs. QueryCacheProvider sits outside that condition and stays mounted
 * between openings. The SlideIn holds a second Opener with a flag of its own: its function names
 * the argument stacked, so that dismissing the popup on top doesn't reach for the slide-in's
 * onDismiss and leaves the slide-in open.
 */
export default function OverlaysPage() {
  // The spread reaches only the outer overlay, so headers and buttons inside it must be given
  // onDismiss themselves. Buttons such as "Cancel booking" and "Apply" do nothing beyond closing.
  // Props written after the spread would win over it, so don't repeat visible or onDismiss there.
  return (
    <Page title="Overlays">
      <Case name="each opens on a press">
        <Opener name="Modal">
          {(overlay) => (
            <Modal {...overlay} centered>
              <ModalContent visible={overlay.visible} style={tw`m-5 p-6`}>
                <Title4 style={tw`mb-2`}>A plain modal</Title4>
                <Paragraph2 style={tw`mb-4`}>{sentence}</Paragraph2>
                <Button onPress={overlay.onDismiss}>Close</Button>
              </ModalContent>
            </Modal>
          )}
        </Opener>
        <Opener name="Popup">
          {(overlay) => (
            <Popup {...overlay}>
              <PopupHeader
                title="Cancel this booking?"
                text={sentence}
                onDismiss={overlay.onDismiss}
              />
              <PopupContent>
                <Paragraph2 style={tw`text-center`}>You get €12.00 back.</Paragraph2>
              </PopupContent>
              <PopupActions>
                <Button color="red" onPress={overlay.onDismiss}>
                  Cancel booking
                </Button>
              </PopupActions>
            </Popup>
          )}
        </Opener>
        <Opener name="SlideIn">
          {(overlay) => (
            <SlideIn {...overlay}>
              <SlideInHeader title="Your bags are safe" onDismiss={overlay.onDismiss} />
              <SlideInContent>
                <Paragraph1>{sentence}</Paragraph1>
              </SlideInContent>
              <SlideInActions style={tw`gap-3`}>
                <Opener name="Open another one">
                  {(stacked) => (
                    <Popup {...stacked}>
                      <PopupHeader
                        title="On top"
                        text="Escape closes this one first."
                        onDismiss={stacked.onDismiss}
                      />
                    </Popup>
                  )}
                </Opener>
                <ToastButton>Show a toast</ToastButton>
              </SlideInActions>
            </SlideIn>
          )}
        </Opener>
        <Opener name="SlideIn from the right">
          {(overlay) => (
            <SlideIn {...overlay} fromDirection="right" style={tw`w-[280px]`}>
              <SlideInHeader title="From the right" onDismiss={overlay.onDismiss} />
              <SlideInContent>
                <Paragraph1>{sentence}</Paragraph1>
              </SlideInContent>
            </SlideIn>
          )}
        </Opener>
        <Opener name="ResponsiveSlideIn">
          {(overlay) => (
            <ResponsiveSlideIn
              {...overlay}
              title="Promo code"
              content={<Paragraph1>{sentence}</Paragraph1>}
              actions={<Button onPress={overlay.onDismiss}>Apply</Button>}
            />
          )}
        </Opener>
        <Opener name="Form in a slide-in">
          {(overlay) => (
            <ResponsiveSlideIn
              {...overlay}
              title="Promo code"
              content={
                <FormInput label="Code" placeholder="SUMMER26" autoCapitalize="characters" />
              }
              actions={<Button onPress={overlay.onDismiss}>Apply</Button>}
            />
          )}
        </Opener>
        <Opener name="Long German text">
          {(overlay) => (
            <ResponsiveSlideIn
              {...overlay}
              title="Gepäckaufbewahrungsbestätigung und Rückerstattungsbedingungen"
              content={<Paragraph1>{german}</Paragraph1>}
              actions={
                <Button onPress={overlay.onDismiss}>
                  Gepäckaufbewahrung verbindlich bestätigen
                </Button>
              }
            />
          )}
        </Opener>
        <Opener name="AppDownloadModal">
          {({ visible, onDismiss }) => (
            <QueryCacheProvider>
              {visible && <AppDownloadModal onDismiss={onDismiss} />}
            </QueryCacheProvider>
          )}
        </Opener>
        <Opener name="Panel">{(overlay) => <LockerPanel {...overlay} />}</Opener>
      </Case>
      <Case name="Tooltip">
        <View style={tw`flex-row items-center gap-2`}>
          <Paragraph1>Bag protection</Paragraph1>
          <Tooltip title="Bag protection" message={sentence} confirmText="Got it" />
        </View>
      </Case>
    </Page>
  );
}

/**
 * What Opener hands to its child function. It is usually spread whole, so a field added here would
 * reach nearly every overlay on the page as a prop.
 */
interface Overlay {
  /**
   * Also the button's text and the end of its test ID: "Panel" gives "open-Panel". Renaming a
   * sample changes the ID, and two samples of one name would share it.
   */
  name: string;
  /**
   * False at first and again after dismissal. The child function is called in both cases, so an
   * overlay stays rendered while hidden and can play its exit.
   */
  visible: boolean;
  /**
   * Takes no argument and gives no reason, so confirming, cancelling and closing all end the same
   * way.
   */
  onDismiss: () => void;
}

/** A button with the overlay that it opens. */
function Opener({ name, children }: { name: string; children: (overlay: Overlay) => ReactNode }) {
  // One flag for each Opener, so overlays don't close one another and two can be open at once, as
  // the popup on top of the slide-in needs.
  const [visible, setVisible] = useState(false);
  // The child is called as a plain function and not rendered as a component, so a hook inside it
  // would belong to Opener. An overlay with state of its own therefore gets its own component, as
  // LockerPanel does.
  return (
    <>
      <Button testID={`open-${name}`} variant="secondary" onPress={() => setVisible(true)}>
        {name}
      </Button>
      {children({ name, visible, onDismiss: () => setVisible(false) })}
    </>
  );
}

/**
 * Walks through two steps. "Open locker" leads from step 0 to step 1; from there, going back or
 * pressing "The door stays shut" returns to step 0, and "Done" dismisses the panel.
 */
function LockerPanel(overlay: Overlay) {
  // An index into the steps array below, so its order matters: 0 is "confirm" and 1 is "done". The
  // state outlives a dismissal, because Opener keeps this component mounted, and so it has to be
  // reset by hand.
  const [step, setStep] = useState(0);
  // The reset waits until the exit animation has finished. Done together with onDismiss, it would
  // show the first step again while the panel is still on its way out. Without any reset, the next
  // opening would start at "Drop your bags".
  return (
    <Panel
      {...overlay}
      onExitAnimationFinish={() => setStep(0)}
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
          onActionClick={overlay.onDismiss}
          secondaryActionCTA="The door stays shut"
          secondaryActionProps={{ onPress: () => setStep(0) }}
        >
          <Paragraph1 style={tw`p-6`}>Close the door firmly until it clicks.</Paragraph1>
        </PanelStep>,
      ]}
    />
  );
}

/** Inside the overlay, so that it finds the overlay's own toasts. */
function ToastButton({ children }: { children: ReactNode }) {
  const toast = useToast();
  // The press only shows the message; nothing is written to the clipboard. A toast is enough to
  // see where it appears while the slide-in is open.
  return (
    <Button variant="ghost" onPress={() => toast.success("Copied to your clipboard")}>
      {children}
    </Button>
  );
}
