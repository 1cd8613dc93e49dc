/**
 * Set before a restart after a crash, so that the app doesn't open the link or notification again
 * that may have caused it.
 */
export const SKIP_LAUNCH_URL_KEY = "skipLaunchUrl";

/**
 * Stores which notification was opened last. After a reload, the platform reports the same tap
 * again.
 */
export const HANDLED_NOTIFICATION_KEY = "lastHandledNotification";
