interface Image {
  uri: string;
  type: string;
}

/** React Native's form takes the file's address, and reads the file when it is sent. */
export async function toFormFile({ uri, type }: Image, name: string) {
  return { uri, type, name } as unknown as Blob;
}
