import { getFullName } from "./getFullName";

interface User {
  id?: string | null;
  email?: string | null;
  phone?: string | null;
  firstName?: string | null;
  lastName?: string | null;
}

/** Returns what outside services may know about a signed-in user. */
export function getUserAttributes(user: User | null | undefined) {
  if (!user?.id) return undefined;
  return {
    id: user.id,
    contactAttributes: {
      email: user.email || undefined,
      name: getFullName(user),
      phone: user.phone || undefined,
    },
    nameAttributes: { first_name: user.firstName, last_name: user.lastName },
  };
}
