interface AddressRequest {
  address?: { street?: string | null; zipCode?: string | null } | null;
  city?: { name?: string | null; state?: string | null; country?: string | null } | null;
}

/** A store's address on one line. */
export function getAddress({ address, city }: AddressRequest) {
  return [address?.street, city?.name, address?.zipCode, city?.state, city?.country]
    .filter(Boolean)
    .join(", ");
}
