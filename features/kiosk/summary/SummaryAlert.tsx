import Info from "lucide-react-native/icons/info";

import { Alert } from "@tarvik/rn-components/Alert";
import { tw } from "@tarvik/theme/tw";

export function SummaryAlert({ message }: { message: string }) {
  return (
    <Alert
      type="INFO"
      icon={<Info size={20} {...tw`text-primary`} />}
      message={message}
      messageStyle={tw`font-normal`}
    />
  );
}
