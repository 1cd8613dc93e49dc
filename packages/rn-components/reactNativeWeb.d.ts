/** `react-native-web` has no types of its own. */
declare module "react-native-web/dist/vendor/react-native/VirtualizedList/VirtualizedListContext" {
  import type { PropsWithChildren, ReactNode } from "react";

  export function VirtualizedListContextResetter(props: PropsWithChildren): ReactNode;
}
