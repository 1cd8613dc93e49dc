import type { ReactNode } from "react";
import { SafeAreaView } from "react-native-safe-area-context";

import { useTranslation } from "@tarvik/i18n/useTranslation";
import { Button } from "@tarvik/rn-components/Button";
import { Paragraph1, Title2 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

interface Props {
  /** A picture of 300 by 130 points. */
  image: ReactNode;
  btnOnPress: () => void;
}

export function NotFoundScreen({ image, btnOnPress }: Props) {
  const { t } = useTranslation("rn-app");
  return (
    <SafeAreaView style={tw`flex-1 items-center justify-center bg-white px-5`}>
      {image}
      <Title2 className="mt-8 text-center">{t("screen.notFoundScreen.title")}</Title2>
      <Paragraph1 className="mt-2 mb-8 text-center text-neutral-800">
        {t("screen.notFoundScreen.description")}
      </Paragraph1>
      <Button onPress={btnOnPress}>{t("screen.notFoundScreen.btn")}</Button>
    </SafeAreaView>
  );
}
