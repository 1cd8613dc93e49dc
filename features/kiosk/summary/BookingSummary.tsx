import { View } from "react-native";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Separator } from "@tarvik/rn-components/Separator";
import { Label1, Paragraph1 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { Title } from "../frame/Title";

interface Props {
  checkIn: string;
  checkOut: string;
  numBags: number;
}

export function BookingSummary({ checkIn, checkOut, numBags }: Props) {
  const { t } = useTranslation();
  return (
    <View style={tw`gap-4`}>
      <Title>{t("kiosk.steps.summary.header")}</Title>
      <View style={tw`flex-row gap-4`}>
        <End label={t("kiosk.steps.summary.from")} value={checkIn} />
        <End label={t("kiosk.steps.summary.to")} value={checkOut} />
      </View>
      <Separator />
      <Paragraph1>{t("screen.search.searchFilter.bagCount", { count: numBags })}</Paragraph1>
      <Separator />
    </View>
  );
}

function End({ label, value }: { label: string; value: string }) {
  return (
    <View style={tw`flex-1`}>
      <Paragraph1 style={tw`text-neutral-800`}>{label}</Paragraph1>
      <Label1>{value}</Label1>
    </View>
  );
}
