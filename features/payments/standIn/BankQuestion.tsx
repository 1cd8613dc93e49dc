import { Button } from "@tarvik/rn-components/Button";
import { SlideInActions, SlideInContent } from "@tarvik/rn-components/SlideIn";
import { Paragraph1 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { openSheet } from "./Sheets";

/** Asks the bank's question. Resolves with undefined if the customer closes it. */
export function askCustomer() {
  return openSheet<boolean>("Confirm with your bank", (answer) => (
    <>
      <SlideInContent>
        <Paragraph1>Your bank wants to know that it is you who uses this card.</Paragraph1>
      </SlideInContent>
      <SlideInActions style={tw`gap-y-3`}>
        <Button onPress={() => answer(true)}>Yes, it’s me</Button>
        <Button variant="secondary" onPress={() => answer(false)}>
          No, refuse
        </Button>
      </SlideInActions>
    </>
  ));
}
