import { useMutation, useQuery } from "@tanstack/react-query";
import { Persistency } from "@tarvik/storage/persistency";

/** One entry of the device's storage, shared by all its readers. */
export function usePersistency(key: string) {
  const { data: value, refetch } = useQuery({
    queryKey: ["Persistency", key],
    queryFn: () => Persistency.getItem(key),
    notifyOnChangeProps: ["data"],
  });
  const readAgain = { onSuccess: () => refetch() };
  const write = useMutation({
    mutationFn: (text: string) => Persistency.setItem(key, text),
    ...readAgain,
  });
  const removal = useMutation({ mutationFn: () => Persistency.removeItem(key), ...readAgain });

  return {
    value,
    setValue: (text: string) => write.mutate(text),
    remove: () => removal.mutate(),
    hasLoaded: value !== undefined,
  };
}
