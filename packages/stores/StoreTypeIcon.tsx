import { Skeleton, type SkeletonProps } from "@tarvik/rn-components/Skeleton";
import { lazyPart } from "@tarvik/rn-app/lazyPart";
import type { LucideProps } from "lucide-react-native";

export interface StoreTypeIconProps extends LucideProps {
  /** As the back end writes it; one that the app doesn't know gets a general drawing. */
  type?: string | null;
}

/** The drawings come after what people read; a lost one leaves its place empty. */
export const StoreTypeIcon = lazyPart<StoreTypeIconProps>(
  async () => {
    const { resolveStoreTypeIcon } = await import("./storeTypeIcons");
    return function StoreTypeDrawing({ type, ...props }) {
      const Icon = resolveStoreTypeIcon(type);
      return <Icon {...props} />;
    };
  },
  null,
  null,
);

export function StoreTypeIconSkeleton({ style }: Pick<SkeletonProps, "style">) {
  return <Skeleton style={style} />;
}
