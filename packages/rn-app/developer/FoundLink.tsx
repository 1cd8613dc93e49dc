import { useState } from "react";
import Link from "lucide-react-native/icons/link";

import { fireFoundLink } from "@tarvik/deep-links/deepLinks";
import { Button } from "@tarvik/rn-components/Button";
import { FormInput } from "@tarvik/rn-components/FormInput";

import { SectionAccordion } from "./SectionAccordion";

/** Simulates a link that the attribution service has found. */
export function FoundLink() {
  return (
    <SectionAccordion title="Attribution link" icon={<Link />}>
      <LinkForm />
    </SectionAccordion>
  );
}

function LinkForm() {
  const [path, setPath] = useState("/s");
  const [customer, setCustomer] = useState("");
  return (
    <>
      <FormInput
        autoCapitalize="none"
        label="deep_link_value"
        onChangeText={setPath}
        value={path}
      />
      <FormInput autoCapitalize="none" label="cuid" onChangeText={setCustomer} value={customer} />
      <Button onPress={() => fireFoundLink({ deep_link_value: path, cuid: customer || undefined })}>
        Open link
      </Button>
    </>
  );
}
