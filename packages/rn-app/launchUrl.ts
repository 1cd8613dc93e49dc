/** Set before a restart that must not follow the link or notification that led to a crash. */
export const SKIP_LAUNCH_URL_KEY = "skipLaunchUrl";

/** After a script reload the platform reports the same tap on a notification again. */
export const HANDLED_NOTIFICATION_KEY = "lastHandledNotification";
