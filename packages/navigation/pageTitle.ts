import { create } from "zustand";

import { useScreenFocusEffect } from "./useScreenFocus";

const usePageTitleStore = create<{ title?: string }>(() => ({}));

/** What the showing screen calls itself, where its route alone doesn't tell. */
export const usePageTitle = () => usePageTitleStore(({ title }) => title);

export function useNamePage(title: string | undefined) {
  useScreenFocusEffect(() => {
    usePageTitleStore.setState({ title });
    return () => usePageTitleStore.setState({ title: undefined });
  }, [title]);
}
