import { lazyPart } from "@tarvik/rn-app/lazyPart";

/**
 * The map, once its code has come; until then, and without it, nothing. Screens take it from here:
 * what several of them load by themselves, the bundler puts into the page's first load.
 */
export const LazyMap = lazyPart(async () => (await import("./Map")).Map, null, null);
