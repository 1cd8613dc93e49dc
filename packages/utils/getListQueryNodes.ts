import { notEmpty } from "./notEmpty";

interface Connection<Node> {
  edges?: readonly ({ node?: Node | null } | null | undefined)[] | null;
}

export function getListQueryNodes<Node>(connection: Connection<Node> | null | undefined): Node[] {
  return connection?.edges?.map((edge) => edge?.node).filter(notEmpty) ?? [];
}
