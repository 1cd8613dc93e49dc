import type { CreateExperiments } from "./types";

/** Answers from the settings' own list, and assigns nobody to anything. */
export const createLocalExperiments: CreateExperiments = ({ variants = {} }) => {
  const assigned = Object.fromEntries(
    Object.entries(variants).map(([key, value]) => [key, { value }]),
  );
  return {
    start: async () => {},
    updateUser: async () => {},
    getVariant: (key, fallback) => assigned[key] ?? fallback,
    getAllVariants: () => assigned,
  };
};
