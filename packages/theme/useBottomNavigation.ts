const metrics = { height: 84, paddingBottom: 16, paddingTop: 16 };

/** The size of a bar at the bottom of a screen. */
export function useBottomNavigation() {
  return metrics;
}
