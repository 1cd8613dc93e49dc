import { Button } from "@tarvik/rn-components/Button";
import { CustomToast } from "@tarvik/rn-components/CustomToast";
import { ToastProvider } from "@tarvik/rn-components/ToastProvider";
import { TOAST_TYPES, useToast } from "@tarvik/rn-components/useToast";
import { tw } from "@tarvik/theme/tw";
import Check from "lucide-react-native/icons/check";
import { View } from "react-native";

import { Case, Page } from "./_layout";

function Buttons() {
  const toast = useToast();
  return (
    <>
      <Button onPress={() => toast.show("Copied to clipboard")}>Show</Button>
      <Button variant="secondary" onPress={() => toast.success("Your booking is confirmed")}>
        Succeed
      </Button>
      <Button
        variant="secondary"
        color="red"
        onPress={() => toast.error("We couldn't reach the payment service. Please try again.")}
      >
        Fail
      </Button>
      <Button variant="ghost" onPress={toast.hideAll}>
        Hide all
      </Button>
    </>
  );
}

export default function ToastsPage() {
  return (
    <ToastProvider offset={20}>
      <Page title="Toasts">
        <Case name="shown by a host">
          <Buttons />
        </Case>
        <Case name="each type">
          <View style={tw`-mx-5`}>
            {TOAST_TYPES.map((type) => (
              <CustomToast
                key={type}
                id={type}
                type={type}
                message={`${type}: Ihre Gepäckaufbewahrung wurde auf den neuen Abholzeitpunkt geändert.`}
              />
            ))}
            <CustomToast
              id="icon"
              type="SUCCESS"
              icon={<Check {...tw`h-5 w-5 text-green-700`} />}
              message="Link copied"
            />
          </View>
        </Case>
      </Page>
    </ToastProvider>
  );
}
