import { create } from "zustand";

/**
 * Whether the code for the counter is shown. Other codes on the page must be hidden then, or the
 * store might scan the wrong one.
 */
export const useIsCodeOnShow = create(() => false);
