import { Accordion } from "@tarvik/rn-components/Accordion";
import { BottomSheetHandle } from "@tarvik/rn-components/BottomSheetHandle";
import { Button } from "@tarvik/rn-components/Button";
import { ExpandingView } from "@tarvik/rn-components/ExpandingView";
import { Stepper } from "@tarvik/rn-components/Stepper";
import { Paragraph2 } from "@tarvik/rn-components/typography";
import { Wizard, WizardStep } from "@tarvik/rn-components/Wizard";
import { tw } from "@tarvik/theme/tw";
import Clock from "lucide-react-native/icons/clock";
import { useState } from "react";
import { View } from "react-native";
import { useSharedValue } from "react-native-reanimated";

import { Case, Page } from "./_layout";

export default function FoldingPage() {
  const [open, setOpen] = useState<string>();
  const [expanded, setExpanded] = useState(false);
  const [active, setActive] = useState(0);
  const toggle = (id: string) => setOpen(open === id ? undefined : id);
  return (
    <Page title="Folding and steps">
      <Case name="Accordion">
        <Accordion
          icon={<Clock />}
          title="Opening hours"
          summary={<Paragraph2 style={tw`text-green-700`}>Open until 22:00</Paragraph2>}
          expanded={open === "hours"}
          onPress={() => toggle("hours")}
          details={
            <View style={tw`gap-1 pt-3`}>
              {["Monday to Friday 08:00 – 22:00", "Saturday 09:00 – 20:00", "Sunday closed"].map(
                (line) => (
                  <Paragraph2 key={line}>{line}</Paragraph2>
                ),
              )}
            </View>
          }
        />
        <Accordion title="Without details" />
      </Case>
      <Case name="ExpandingView">
        <Button variant="secondary" onPress={() => setExpanded(!expanded)}>
          {expanded ? "Less" : "More"}
        </Button>
        <ExpandingView
          expanded={expanded}
          maxHeight={72}
          style={tw`overflow-hidden rounded-lg bg-primary-100`}
        >
          <Paragraph2 style={tw`p-4`}>Stores near the station keep bags overnight, too.</Paragraph2>
        </ExpandingView>
      </Case>
      <Case name="BottomSheetHandle at the lowest, middle and highest point">
        {[0, 1, 2].map((index) => (
          <Handle key={index} index={index} />
        ))}
      </Case>
      <Case name="Stepper">
        <Stepper
          steps={[
            { label: "Bags", state: "previous" },
            { label: "Dates", state: "error" },
            { label: "Payment", state: "upcoming" },
            { label: "Code", state: "disabled" },
          ]}
        />
      </Case>
      <Case name="Wizard">
        <Wizard
          active={active}
          onBack={() => setActive(active - 1)}
          onNext={() => setActive(active + 1)}
          onFinish={() => setActive(0)}
          steps={["Bags", "Dates", "Payment"].map((label, index) => (
            <WizardStep
              key={label}
              label={label}
              backButtonLabel="Back"
              nextButtonLabel={index === 2 ? "Finish" : "Next"}
            >
              <Paragraph2 style={tw`mt-6`}>{label}</Paragraph2>
            </WizardStep>
          ))}
        />
      </Case>
    </Page>
  );
}

function Handle({ index }: { index: number }) {
  return <BottomSheetHandle animatedIndex={useSharedValue(index)} />;
}
