import X from "lucide-react-native/icons/x";
import type { ReactNode } from "react";
import { ScrollView, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";

import { Button } from "@tarvik/rn-components/Button";
import { Modal } from "@tarvik/rn-components/Modal";
import { ScreenHeader } from "@tarvik/rn-components/ScreenHeader";
import { Title3 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

interface Props {
  /** For analytics. */
  name: string;
  visible: boolean;
  onDismiss: () => void;
  illustration: ReactNode;
  title: string;
  action: string;
  onAction: () => void;
  children: ReactNode;
}

/** An offer that makes the next booking cheaper. It covers the whole search. */
export function OfferModal({ name, visible, onDismiss, illustration, ...offer }: Props) {
  const { top, bottom } = useSafeAreaInsets();
  return (
    <Modal centered name={name} onDismiss={onDismiss} visible={visible}>
      <View
        style={tw`h-full w-full overflow-hidden bg-primary-200 lg:max-h-[720px] lg:max-w-[400px] lg:rounded-2xl`}
      >
        <ScrollView bounces={false} contentContainerStyle={tw`grow`}>
          <View
            style={[tw`min-h-[260px] grow items-center justify-center`, { paddingTop: top + 40 }]}
          >
            {illustration}
          </View>
          <View
            style={[tw`gap-3 rounded-t-[32px] bg-white px-5 pt-8`, { paddingBottom: 20 + bottom }]}
          >
            <Title3 level={1} style={tw`text-center text-black`}>
              {offer.title}
            </Title3>
            {offer.children}
            <Button onPress={offer.onAction} viewStyle={tw`mt-3`}>
              {offer.action}
            </Button>
          </View>
        </ScrollView>
        <View style={[tw`absolute inset-x-0`, { top }]}>
          <ScreenHeader
            fabIcon={<X />}
            onGoBack={onDismiss}
            size="xs"
            viewStyle={tw`border-b-0 bg-transparent`}
          />
        </View>
      </View>
    </Modal>
  );
}
