import { Datadog } from "@tarvik/datadog/datadog";
import { useTranslation } from "@tarvik/i18n/useTranslation";
import { ActionList } from "@tarvik/rn-components/ActionList";
import { ResponsiveSlideIn } from "@tarvik/rn-components/ResponsiveSlideIn";
import { Paragraph1 } from "@tarvik/rn-components/typography";
import { tw } from "@tarvik/theme/tw";

import { type MapsApp, useMapsApps } from "./useMapsApps";

const close = () => useMapsApps.setState({ isOpen: false });

function choose({ open }: MapsApp) {
  close();
  open().catch((error) => Datadog.addError(error));
}

/** Lists the maps apps on a sheet, because Android's own dialogs only have room for two. */
export function MapsAppChoice() {
  const { t } = useTranslation("directions");
  const { apps, isOpen } = useMapsApps();
  return (
    <ResponsiveSlideIn
      content={
        <>
          <Paragraph1 style={tw`mb-2 text-neutral-800`}>
            {t("nativeDirectionsModal.message")}
          </Paragraph1>
          <ActionList
            actions={apps.map((app) => ({ label: app.name, onPress: () => choose(app) }))}
          />
        </>
      }
      name="MapsAppChoice"
      onDismiss={close}
      title={t("nativeDirectionsModal.title")}
      visible={isOpen}
    />
  );
}
