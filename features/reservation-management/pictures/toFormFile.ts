interface Image {
  uri: string;
  type: string;
}

/** A browser's form takes the file itself. */
export async function toFormFile({ uri, type }: Image, filename: string) {
  const content = await (await fetch(uri)).blob();
  return new File([content], filename, { type });
}
