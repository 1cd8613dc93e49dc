import { nop } from "@tarvik/utils/nop";

/** Opens the system's print dialog. */
export function sharePdf({ stringBase64 }: { stringBase64: string }) {
  const uri = `data:application/pdf;base64,${stringBase64}`;
  import("expo-print").then(({ printAsync }) => printAsync({ uri })).catch(nop);
}

/** Opens the share sheet for a file with this content. Pass `fileName` without ".csv". */
export async function shareCsv({
  stringBase64,
  fileName,
}: {
  stringBase64: string;
  fileName: string;
}) {
  // Other characters in a name could lead out of the folder.
  const name = fileName.replace(/[^\w-]/g, "");
  const { File, Paths } = await import("expo-file-system");
  if (!name || !Paths.cache?.uri) return;
  const file = new File(Paths.cache, `${name}.csv`);
  file.write(stringBase64, { encoding: "base64" });
  const { shareAsync } = await import("expo-sharing");
  await shareAsync(file.uri, {
    mimeType: "text/csv",
    dialogTitle: "Share CSV File",
    UTI: "public.comma-separated-values-text",
  });
}
