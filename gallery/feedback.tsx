import { Alert, type AlertType } from "@tarvik/rn-components/Alert";
import { AlertBanner, AlertBannerType } from "@tarvik/rn-components/AlertBanner";
import { Button } from "@tarvik/rn-components/Button";
import { CallToAction } from "@tarvik/rn-components/CallToAction";
import { GenericModalContent } from "@tarvik/rn-components/GenericModalContent";
import { Loader } from "@tarvik/rn-components/Loader";
import { LogoAnimation } from "@tarvik/rn-components/LogoAnimation";
import { Skeleton } from "@tarvik/rn-components/Skeleton";
import { State } from "@tarvik/rn-components/State";
import { Label2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";
import ChevronRight from "lucide-react-native/icons/chevron-right";
import Info from "lucide-react-native/icons/info";
import ShieldCheck from "lucide-react-native/icons/shield-check";
import { Pressable, View } from "react-native";

import { Case, Page } from "./_layout";

const alertTypes: AlertType[] = ["DEFAULT", "ERROR", "SUCCESS", "WARNING", "INFO"];
const nothing = () => {};

export default function FeedbackPage() {
  return (
    <Page title="Feedback">
      <Case name="Alert">
        {alertTypes.map((type) => (
          <Alert
            key={type}
            type={type}
            message="This store closes early today"
            description="Please collect your bags before 18:00, or change your booking."
          />
        ))}
        <Alert
          type="INFO"
          icon={<Info {...tw`h-5 w-5 text-primary`} />}
          message="Ihre Buchung wurde geändert"
          description="Die Gepäckaufbewahrungsstelle hat neue Öffnungszeiten mitgeteilt."
          action={<Label2 style={tw`text-primary underline`}>See the new times</Label2>}
          dismissible
          dismissLabel="Dismiss"
        />
      </Case>
      <Case name="AlertBanner">
        {Object.values(AlertBannerType).map((type) => (
          <AlertBanner
            key={type}
            type={type}
            leftIcon={<Info />}
            message="Free cancellation until you drop off"
          />
        ))}
        <AlertBanner
          as={Pressable}
          accessibilityRole="button"
          onPress={nothing}
          type="SUCCESS"
          leftIcon={<ShieldCheck />}
          rightIcon={<ChevronRight />}
          message="Jedes Gepäckstück ist bis 10.000 € abgesichert, vom Abgeben bis zum Abholen."
        />
      </Case>
      <Case name="State">
        <State
          illustration={<LogoAnimation size={64} />}
          title="Your payment is being processed"
          text="Do not close the app"
          action={nothing}
          actionText="Need help?"
        />
      </Case>
      <Case name="GenericModalContent">
        <GenericModalContent
          title="Bags are safe here"
          subtitle="Every store is visited before it joins."
          content={<Button>Continue</Button>}
        />
      </Case>
      <Case name="CallToAction">
        <CallToAction
          icon={<ShieldCheck {...tw`h-5 w-5 text-primary`} />}
          message="Protect your bags"
          description="Up to $10,000 for each of them."
          action={<Label2 style={tw`text-primary`}>Learn more</Label2>}
        />
      </Case>
      <Case name="Loader">
        <Loader />
        <Loader size={104} />
      </Case>
      <Case name="Skeleton">
        <View style={tw`gap-y-2`}>
          <Skeleton style={tw`h-4 w-14`} />
          <Skeleton style={tw`h-4 w-2/3`} />
        </View>
      </Case>
    </Page>
  );
}
