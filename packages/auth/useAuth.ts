import { createNonNullableContext } from "@tarvik/utils/createNonNullableContext";

import type { AuthActions } from "./authActions";
import type { AuthToken } from "./authToken";

export interface AuthContextValue {
  actions: AuthActions;
  authenticated: boolean;
  login: (token: AuthToken, authMethod: string) => Promise<void>;
  logout: () => Promise<void>;
}

export const [AuthContext, useAuth] = createNonNullableContext<AuthContextValue>("Auth");
