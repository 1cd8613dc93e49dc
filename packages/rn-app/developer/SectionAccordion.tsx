import { type ReactElement, type ReactNode, useState } from "react";
import { View } from "react-native";

import { Accordion } from "@tarvik/rn-components/Accordion";
import { tw } from "@tarvik/theme/tw";

interface Props {
  title: string;
  icon?: ReactElement;
  children: ReactNode;
}

/** A section of the developer screen. Its content is rendered only while it is open. */
export function SectionAccordion({ title, icon, children }: Props) {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <View style={tw`overflow-hidden rounded-xl border border-neutral-200 bg-white`}>
      <Accordion
        title={title}
        icon={icon}
        expanded={isOpen}
        // The content isn't in here, because a touch anywhere in an accordion's details closes it.
        details={<View />}
        onPress={() => setIsOpen(!isOpen)}
        style={tw`px-4`}
      />
      {isOpen && <View style={tw`gap-3 px-4 pb-4`}>{children}</View>}
    </View>
  );
}
