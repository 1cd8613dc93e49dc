import { Datadog } from "@tarvik/datadog/datadog";
import { Intercom } from "@tarvik/intercom/intercom";

export async function openIntercom() {
  Datadog.addAction("[SettingsScreen intercom] opening chat");
  try {
    await Intercom.present();
  } catch (error) {
    Datadog.addError(error);
    return;
  }
  Datadog.addAction("[SettingsScreen intercom] chat opened");
}
