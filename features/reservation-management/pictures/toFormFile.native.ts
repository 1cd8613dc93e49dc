interface Image {
  uri: string;
  type: string;
}

/** React Native's form reads the file itself when it is sent. */
export async function toFormFile({ uri, type }: Image, name: string) {
  return { uri, type, name } as unknown as Blob;
}
