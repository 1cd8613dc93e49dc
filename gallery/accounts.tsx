import { DateTimeTests } from "@/features/accounts/developer/DateTimeTests";
import { ActionsBar } from "@tarvik/rn-app/ActionsBar";
import { LoginCard } from "@tarvik/rn-app/LoginCard";
import { SupportCard } from "@tarvik/rn-app/SupportCard";
import {
  UserEditDetailsCard,
  UserEditDetailsCardSkeleton,
} from "@tarvik/rn-app/UserEditDetailsCard";
import MapPin from "lucide-react-native/icons/map-pin";
import MessageCircle from "lucide-react-native/icons/message-circle";
import Phone from "lucide-react-native/icons/phone";

import { Case, Page } from "./_layout";

const nothing = () => {};
const ada = {
  firstName: "Ada",
  lastName: "Lovelace",
  email: "ada@tarvik.example",
  phone: "+44 7911 123456",
};

export default function AccountsPage() {
  return (
    <Page title="Accounts">
      <Case name="LoginCard">
        <LoginCard onPress={nothing} />
      </Case>
      <Case name="UserEditDetailsCard, of somebody and of nobody">
        <UserEditDetailsCard user={ada} onPress={nothing} />
        <UserEditDetailsCard />
      </Case>
      <Case name="UserEditDetailsCardSkeleton">
        <UserEditDetailsCardSkeleton />
      </Case>
      <Case name="SupportCard">
        <SupportCard onPress={nothing} />
      </Case>
      <Case name="ActionsBar">
        <ActionsBar
          actions={[
            { icon: <MapPin />, text: "Getting there", onPress: nothing },
            { icon: <Phone />, text: "Call", onPress: nothing },
            { icon: <MessageCircle />, text: "Write to the store", onPress: nothing },
          ]}
        />
      </Case>
      <Case name="DateTimeTests">
        <DateTimeTests />
      </Case>
    </Page>
  );
}
