import type { PhoneLibrary, PhoneLibrarySource } from "./types";

let loading: Promise<PhoneLibrary> | undefined;

export const phoneLibrary: PhoneLibrarySource = {
  load: () => {
    loading ??= import("./createPhoneLibrary")
      .then(({ createPhoneLibrary }) => (phoneLibrary.current = createPhoneLibrary()))
      .catch((error: unknown) => {
        // A lost connection must not leave the field dead: the next call fetches anew.
        loading = undefined;
        throw error;
      });
    return loading;
  },
};

phoneLibrary.load().catch(() => undefined);
