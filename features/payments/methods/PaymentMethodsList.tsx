import { Fragment, useState } from "react";
import { View } from "react-native";
import Trash from "lucide-react-native/icons/trash-2";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { SOMETHING_WENT_WRONG } from "@tarvik/rn-app/somethingWentWrong";
import { arrowGroup } from "@tarvik/rn-components/arrowGroup";
import { ListItem, ListItemButton, ListItemIcon } from "@tarvik/rn-components/ListItem";
import { Separator } from "@tarvik/rn-components/Separator";
import { Skeleton } from "@tarvik/rn-components/Skeleton";
import { SmallPressable } from "@tarvik/rn-components/SmallPressable";
import { Label2, Paragraph1 } from "@tarvik/rn-components/typography";
import { useToast } from "@tarvik/rn-components/useToast";
import { theme } from "@tarvik/theme/theme";
import { tw } from "@tarvik/theme/tw";

import { CardIcon } from "../CardIcon";
import { usePaymentMethodLabel } from "../usePaymentMethodLabel";
import { RemovePaymentMethodModal } from "./RemovePaymentMethodModal";
import type { PaymentMethodsConfig } from "./types";

type Entry = ReturnType<
  PaymentMethodsConfig["hooks"]["usePaymentMethods"]
>["paymentMethods"][number];

/** The payment methods. A press selects one, and saved ones can be removed. */
export function PaymentMethodsList({ config }: { config: PaymentMethodsConfig }) {
  const { hooks, callbacks } = config;
  const { t } = useTranslation("payments");
  const toast = useToast();
  const methods = hooks.usePaymentMethods();
  const removePaymentMethod = hooks.useRemovePaymentMethod();
  const [pendingId, setPendingId] = useState<string>();
  const [isRemoving, setIsRemoving] = useState(false);

  async function remove() {
    if (!pendingId || isRemoving) return;
    setIsRemoving(true);
    try {
      await removePaymentMethod(pendingId);
      setPendingId(undefined);
    } catch {
      toast.error(t(SOMETHING_WENT_WRONG));
    } finally {
      setIsRemoving(false);
    }
  }
  const keep = () => setPendingId(undefined);

  if (methods.loading) return <PaymentMethodsSkeleton />;
  return (
    // If a selection leads back to the checkout, the arrow keys only move the focus. Otherwise
    // nobody could reach the second entry with them.
    <View
      {...(callbacks.onSelectPaymentMethod && arrowGroup)}
      role="radiogroup"
      aria-label={t("screen.paymentMethods.paymentMethods")}
    >
      {methods.paymentMethods.map((entry, index) => {
        const isDefault = entry.id === methods.selectedPaymentMethod?.id;
        return (
          <Fragment key={entry.id}>
            {index > 0 && <Separator />}
            <MethodRow
              entry={entry}
              isDefault={isDefault}
              onPress={() => {
                methods.setPreferredPaymentMethodType(entry.id);
                callbacks.onSelectPaymentMethod?.();
              }}
              onRemove={
                !isDefault && methods.canDeletePaymentMethod(entry.id)
                  ? () => setPendingId(entry.id)
                  : undefined
              }
            />
          </Fragment>
        );
      })}
      <RemovePaymentMethodModal
        visible={pendingId !== undefined}
        isRemoving={isRemoving}
        onCancel={keep}
        onConfirm={() => void remove()}
        onDismiss={keep}
      />
    </View>
  );
}

interface MethodRowProps {
  entry: Entry;
  isDefault: boolean;
  onPress: () => void;
  onRemove?: () => void;
}

function MethodRow({ entry, isDefault, onPress, onRemove }: MethodRowProps) {
  const { brand, displayBrand, last4 } = entry;
  const { t } = useTranslation("payments");
  const label = usePaymentMethodLabel(brand, `***${last4}`);
  return (
    // The two buttons are siblings: a keyboard can't reach a button inside another one.
    <View style={tw`flex-row items-center gap-3`}>
      <ListItemButton
        aria-checked={isDefault}
        onPress={onPress}
        role="radio"
        style={tw`w-auto shrink grow`}
        testID={`payment-method-${entry.id}`}
      >
        <ListItemIcon>
          <CardIcon brand={displayBrand ?? brand} height={20} width={30} />
        </ListItemIcon>
        <Paragraph1 numberOfLines={2} style={tw`shrink grow text-left text-black`}>
          {label}
        </Paragraph1>
        {isDefault && (
          <Label2 style={tw`ml-3 text-neutral-800`}>{t("screen.paymentMethods.default")}</Label2>
        )}
      </ListItemButton>
      {onRemove && (
        <SmallPressable
          accessibilityLabel={`${t("cmp.paymentMethodRemoveModal.removePaymentMethod")}: ${label}`}
          accessibilityRole="button"
          onPress={onRemove}
          room={12}
          testID={`remove-${entry.id}`}
        >
          <Trash color={theme.color("red-700")} size={20} />
        </SmallPressable>
      )}
    </View>
  );
}

function PaymentMethodsSkeleton() {
  const row = (
    <ListItem>
      <Skeleton style={tw`h-5 w-[30px]`} />
      <Skeleton style={tw`ml-3 h-4 w-28`} />
      <View style={tw`grow`} />
      <Skeleton style={tw`h-4 w-12`} />
    </ListItem>
  );
  return (
    <View aria-busy>
      {row}
      <Separator />
      {row}
    </View>
  );
}
