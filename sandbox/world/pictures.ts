export function pictureSvg(_externalId: string): string {
  throw new Error("not there yet");
}
