import { FlatList, View } from "react-native";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { LoadFailed } from "@tarvik/rn-app/LoadFailed";
import { Button } from "@tarvik/rn-components/Button";
import { ListItem, ListItemActionText, ListItemText } from "@tarvik/rn-components/ListItem";
import { Loader } from "@tarvik/rn-components/Loader";
import { ResponsiveSlideIn } from "@tarvik/rn-components/ResponsiveSlideIn";
import { Separator } from "@tarvik/rn-components/Separator";
import { Paragraph1, Title2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { useReferralsTransactions } from "./useReferralsTransactions";

interface Props {
  visible: boolean;
  onDismiss: () => void;
}

export function ReferralEarningsModal({ visible, onDismiss }: Props) {
  const { t } = useTranslation();
  return (
    <ResponsiveSlideIn
      name="ReferralEarningsModal"
      visible={visible}
      onDismiss={onDismiss}
      title={t("cmp.referralEarningsModal.title")}
      content={<EarningList />}
      actions={<Button onPress={onDismiss}>{t("cmp.referralEarningsModal.cta")}</Button>}
    />
  );
}

function EarningList() {
  const { t } = useTranslation();
  const { transactions, total, isLoading, isFailed, retry } = useReferralsTransactions();

  if (isFailed) return <LoadFailed onRetry={retry} />;
  if (isLoading) return <Loader viewStyle={tw`py-10`} />;
  return (
    <FlatList
      data={transactions}
      keyExtractor={(_, index) => String(index)}
      showsVerticalScrollIndicator={false}
      style={tw`max-h-[400px]`}
      ItemSeparatorComponent={Separator}
      ListHeaderComponent={
        <View>
          <Paragraph1 style={tw`text-neutral-800`}>
            {t("cmp.referralEarningsModal.total")}
          </Paragraph1>
          <Title2 style={tw`mb-4 text-black`}>{total}</Title2>
          {transactions.length > 0 && <Separator />}
        </View>
      }
      renderItem={({ item }) => (
        <ListItem>
          <ListItemText title={item.label} titleNumberOfLines={1} />
          {item.value ? <ListItemActionText>{item.value}</ListItemActionText> : null}
        </ListItem>
      )}
    />
  );
}
