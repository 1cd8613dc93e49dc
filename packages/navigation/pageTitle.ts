import { create } from "zustand";

import { useScreenFocusEffect } from "./useScreenFocus";

const usePageTitleStore = create<{ title?: string }>(() => ({}));

/** The title that the current screen has set with `useNamePage`, such as the name of a store. */
export const usePageTitle = () => usePageTitleStore(({ title }) => title);

export function useNamePage(title: string | undefined) {
  useScreenFocusEffect(() => {
    usePageTitleStore.setState({ title });
    return () => usePageTitleStore.setState({ title: undefined });
  }, [title]);
}
