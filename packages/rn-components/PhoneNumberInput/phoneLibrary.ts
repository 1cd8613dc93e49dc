import { createPhoneLibrary } from "./createPhoneLibrary";
import type { PhoneLibrarySource } from "./types";

const library = createPhoneLibrary();

export const phoneLibrary: PhoneLibrarySource = {
  current: library,
  load: () => Promise.resolve(library),
};
