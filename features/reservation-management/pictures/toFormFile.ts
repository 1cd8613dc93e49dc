interface Image {
  uri: string;
  type: string;
}

/** A browser's form needs the file's content, not only its address. */
export async function toFormFile({ uri, type }: Image, filename: string) {
  const content = await (await fetch(uri)).blob();
  return new File([content], filename, { type });
}
