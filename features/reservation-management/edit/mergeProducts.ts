import type { ProductLine } from "@/features/booking";

type Products = readonly Pick<ProductLine, "type" | "quantity">[];

/** Adds the changes to what is booked. Types that weren't booked come last. */
export function mergeProducts(booked: Products | undefined, extra: Products) {
  const quantities = new Map<ProductLine["type"], number>();
  for (const { type, quantity } of [...(booked ?? []), ...extra]) {
    quantities.set(type, (quantities.get(type) ?? 0) + quantity);
  }
  return [...quantities].map(([type, quantity]) => ({ type, quantity }));
}
