/** Opens a tablet's settings on the local back end, whose first page tells it. */
export const SANDBOX_KIOSK_CODE = "246810";
