import type { ReactNode } from "react";
import { SafeAreaView } from "react-native-safe-area-context";

import { lowFrame } from "@tarvik/rn-components/lowFrame";
import { ScreenHeader } from "@tarvik/rn-components/ScreenHeader";
import { Title5 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { BookingColumn } from "./BookingColumn";

interface Props {
  title: string;
  onGoBack: () => void;
  actions?: ReactNode;
  children: ReactNode;
}

/** A page that a booking's page opens, with a title above. */
export function TitledPage({ title, onGoBack, actions, children }: Props) {
  return (
    <SafeAreaView {...lowFrame} style={tw`w-full flex-1 bg-white`}>
      <ScreenHeader
        size="xs"
        innerViewStyle={tw`max-w-[512px]`}
        onGoBack={onGoBack}
        center={
          <Title5 level={1} style={tw`text-center`}>
            {title}
          </Title5>
        }
      />
      <BookingColumn isTitled actions={actions} contentStyle={tw`pt-5`}>
        {children}
      </BookingColumn>
    </SafeAreaView>
  );
}
