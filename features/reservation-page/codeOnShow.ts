import { create } from "zustand";

/** Whether the code for the counter shows: a second one beside it would scan, too. */
export const useIsCodeOnShow = create(() => false);
