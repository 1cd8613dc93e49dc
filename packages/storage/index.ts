export { createZustandStore, storesRestored, type ZustandStore } from "./createZustandStore";
export { Persistency, PersistencyKeys } from "./persistency";
