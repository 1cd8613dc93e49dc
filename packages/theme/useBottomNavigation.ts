const metrics = { height: 84, paddingBottom: 16, paddingTop: 16 };

/** The metrics of a bar pinned to the bottom of a screen. */
export function useBottomNavigation() {
  return metrics;
}
