import type { CreateExperiments } from "./types";

/**
 * Replaces the experiment service in browsers, and on phones without a key: everybody gets the
 * variants in the settings.
 */
export const createLocalExperiments: CreateExperiments = ({ variants = {} }) => {
  const assigned = Object.fromEntries(
    Object.entries(variants).map(([key, value]) => [key, { value }]),
  );
  return {
    restored: Promise.resolve(),
    start: async () => {},
    updateUser: async () => {},
    getVariant: (key, fallback) => assigned[key] ?? fallback,
    getAllVariants: () => assigned,
  };
};
