/** Browsers keep a page's address by themselves. */
export const LastPage = () => null;

export async function takeLastPage(): Promise<string | undefined> {
  return undefined;
}
