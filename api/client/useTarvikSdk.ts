import { useMemo } from "react";

import { getSdk } from "./getSdk";
import { useClient } from "./useTarvikClient";

export function useTarvikSdk() {
  const client = useClient();
  return useMemo(() => getSdk(client), [client]);
}
