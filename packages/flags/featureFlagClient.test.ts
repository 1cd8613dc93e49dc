import { act, renderHook, waitFor } from "@testing-library/react-native";
import { useMemo } from "react";

import { FeatureFlagsProvider } from "./FeatureFlagsProvider";
import type { ExperimentUser } from "./types";
import { useVariant } from "./useVariant";

/**
 * Answers only when `answer` is called, keeps the answer that came last, and can start only once.
 */
const mockService = {
  variants: { chat: { value: "as before" } } as Record<string, { value: string }>,
  isRunning: false,
  answers: [] as (() => void)[],
  async fetch({ user_id = "nobody" }: ExperimentUser) {
    await new Promise<void>((resolve) => this.answers.push(resolve));
    this.variants = { chat: { value: user_id } };
  },
};
jest.mock("./sdk", () => ({
  createExperiments: () => ({
    restored: Promise.resolve(),
    async start(user: ExperimentUser) {
      if (mockService.isRunning) return;
      mockService.isRunning = true;
      await mockService.fetch(user);
    },
    updateUser: (user: ExperimentUser) => mockService.fetch(user),
    getVariant: (key: string, fallback: object) => mockService.variants[key] ?? fallback,
    getAllVariants: () => mockService.variants,
  }),
}));

const config = { sdkKey: "key", isAutoExposureTrackingEnabled: false };

/** Answers all waiting requests, the latest first. */
async function answer() {
  await waitFor(() => expect(mockService.answers).not.toHaveLength(0));
  await act(async () =>
    mockService.answers
      .splice(0)
      .reverse()
      .forEach((resolve) => resolve()),
  );
}

test("a late answer never brings back the variants of a former user", async () => {
  const { result, rerender } = renderHook(
    ({ id }: { id?: string }) => {
      const user = useMemo(() => ({ id, targetingAttributes: {} }), [id]);
      FeatureFlagsProvider({ config, user });
      return useVariant("chat", "off").value;
    },
    { initialProps: {} },
  );
  await waitFor(() => expect(mockService.answers).toHaveLength(1));
  // Until the service answers, the variants of the last run count.
  expect(result.current).toBe("as before");
  // The profile arrives before the first answer.
  rerender({ id: "ann" });
  await answer();
  await answer();
  await waitFor(() => expect(result.current).toBe("ann"));

  // Signs out while a refresh is on its way.
  rerender({ id: "ann2" });
  await waitFor(() => expect(mockService.answers).toHaveLength(1));
  rerender({});
  await answer();
  await answer();
  await waitFor(() => expect(result.current).toBe("nobody"));
  expect(mockService.answers).toHaveLength(0);
});
