import { CookieConsentDialog, ConsentPreferencesDialog } from "@tarvik/consent/CookieDialog";
import { ALLOW_ALL_PREFERENCES } from "@tarvik/consent/preferences";
import { Button } from "@tarvik/rn-components/Button";
import { useState } from "react";

import { Page } from "./_layout";

export default function ConsentPage() {
  const [open, setOpen] = useState<"dialog" | "preferences">();
  const [preferences, setPreferences] = useState(ALLOW_ALL_PREFERENCES);
  const close = () => setOpen(undefined);
  return (
    <Page title="Cookie consent">
      <Button onPress={() => setOpen("dialog")}>Ask</Button>
      {open === "dialog" && (
        <CookieConsentDialog onAcceptAll={close} onManage={() => setOpen("preferences")} />
      )}
      {open === "preferences" && (
        <ConsentPreferencesDialog
          preferences={preferences}
          onToggle={(key) => setPreferences({ ...preferences, [key]: !preferences[key] })}
          onAcceptAll={close}
          onSave={close}
        />
      )}
    </Page>
  );
}
