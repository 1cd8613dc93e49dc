import type { PhoneLibrary, PhoneLibrarySource } from "./types";

let loading: Promise<PhoneLibrary> | undefined;

export const phoneLibrary: PhoneLibrarySource = {
  load: () => {
    loading ??= import("./createPhoneLibrary")
      .then(({ createPhoneLibrary }) => (phoneLibrary.current = createPhoneLibrary()))
      .catch((error: unknown) => {
        // If loading has failed, the next call must try again. Otherwise, the field would never
        // appear.
        loading = undefined;
        throw error;
      });
    return loading;
  },
};

phoneLibrary.load().catch(() => undefined);
