export function isInEnum<Member extends string | number>(
  enumRecord: Record<string, Member>,
  value: unknown,
): value is Member {
  return Object.values(enumRecord).includes(value as Member);
}
