/** Opens a tablet's settings in builds that use the sandbox. The sandbox's first page shows it. */
export const SANDBOX_KIOSK_CODE = "246810";
