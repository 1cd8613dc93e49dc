import { Button, type ButtonColor, type ButtonVariant } from "@tarvik/rn-components/Button";
import { tw } from "@tarvik/theme/tw";
import ArrowRight from "lucide-react-native/icons/arrow-right";
import Plus from "lucide-react-native/icons/plus";
import { View } from "react-native";

import { Case, Page } from "./_layout";

const variants: ButtonVariant[] = ["primary", "secondary", "ghost"];
const colors: ButtonColor[] = ["primary", "red", "black", "coral"];

export default function ButtonsPage() {
  return (
    <Page title="Buttons">
      {variants.map((variant) => (
        <Case key={variant} name={variant}>
          <View style={tw`flex-row flex-wrap gap-3`}>
            {colors.map((color) => (
              <Button key={color} variant={variant} color={color}>
                Book now
              </Button>
            ))}
          </View>
          <View style={tw`flex-row flex-wrap gap-3`}>
            <Button variant={variant} disabled>
              Disabled
            </Button>
            <Button variant={variant} loading>
              Busy
            </Button>
            <Button variant={variant} loading disabled>
              Busy
            </Button>
            <Button variant={variant} Icon={ArrowRight}>
              Next
            </Button>
            <Button variant={variant} Icon={Plus} iconPosition="before">
              Add
            </Button>
            <Button variant={variant} Icon={Plus} accessibilityLabel="Add" />
          </View>
        </Case>
      ))}
      <Case name="full width, long label">
        <Button Icon={ArrowRight}>Gepäckaufbewahrung jetzt verbindlich reservieren</Button>
      </Case>
    </Page>
  );
}
