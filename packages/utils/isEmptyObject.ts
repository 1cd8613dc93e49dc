export function isEmptyObject(record: object) {
  return Object.keys(record).length === 0;
}
