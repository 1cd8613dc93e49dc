const METRES_PER_MINUTE = 65;

export function getWalkingTimeInMinutes(metres: number) {
  return metres / METRES_PER_MINUTE;
}
