import { type ReactElement, type ReactNode, useState } from "react";
import { View } from "react-native";

import { Accordion } from "@tarvik/rn-components/Accordion";
import { tw } from "@tarvik/theme/tw";

interface Props {
  title: string;
  icon?: ReactElement;
  children: ReactNode;
}

/** Its content is made when it is opened. */
export function SectionAccordion({ title, icon, children }: Props) {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <View style={tw`overflow-hidden rounded-xl border border-neutral-200 bg-white`}>
      <Accordion
        title={title}
        icon={icon}
        expanded={isOpen}
        // A touch anywhere in an accordion's details closes it; fields and buttons stand outside.
        details={<View />}
        onPress={() => setIsOpen(!isOpen)}
        style={tw`px-4`}
      />
      {isOpen && <View style={tw`gap-3 px-4 pb-4`}>{children}</View>}
    </View>
  );
}
