import { useState } from "react";

import { Modal } from "@tarvik/rn-components/Modal";
import { ModalContent } from "@tarvik/rn-components/ModalContent";
import { tw } from "@tarvik/theme/tw";

import { Iframe } from "./Iframe";

interface Props {
  visible: boolean;
  uri: string;
  onDismiss: () => void;
}

export function TermsIframeModal({ visible, uri, onDismiss }: Props) {
  return (
    <Modal centered name="TermsIframeModal" visible={visible} onDismiss={onDismiss}>
      <ModalContent visible={visible} style={tw`h-2/3 w-2/3`}>
        {uri ? <Page key={uri} uri={uri} /> : null}
      </ModalContent>
    </Modal>
  );
}

/**
 * Opens a new page each time. Otherwise the next guest would find it where the last one scrolled.
 */
function Page({ uri }: { uri: string }) {
  const [isLoaded, setIsLoaded] = useState(false);
  return (
    <Iframe uri={uri} onLoadEnd={() => setIsLoaded(true)} style={!isLoaded && tw`opacity-0`} />
  );
}
