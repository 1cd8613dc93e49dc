import { Config } from "@tarvik/config/config";
import type { AppConfig } from "@tarvik/config/types";
import { sleep } from "@tarvik/utils/sleep";

import { toFormFile } from "./toFormFile";

const MOCKED_UPLOAD_MS = 1500;
/**
 * Enough for a shrunk picture on a very slow network. Without a limit, an upload would never end if
 * the network is lost.
 */
const LIMIT_MS = 120_000;

/** Whether pictures can be uploaded. In production, the file CDN accepts none without a key. */
export const canUpload = () =>
  Config.uploadcare.env !== "prod" || Config.uploadcare.publicKey !== "";

interface Upload {
  /** `type` is the content type to declare. */
  image: { uri: string; type: string };
  filename: string;
  /** Stored with the file. */
  metadata: Record<string, string>;
  uploadcare: AppConfig["uploadcare"];
}

/**
 * Sends a picture to the file CDN and gives the id under which the back end finds it. The CDN
 * deletes it after a day, unless the back end keeps it. Outside production nothing is sent.
 */
export async function uploadImage({ image, filename, metadata, uploadcare }: Upload) {
  if (uploadcare.env !== "prod") {
    await sleep(MOCKED_UPLOAD_MS);
    return { uuid: uploadcare.mockedFileUuid };
  }
  const form = new FormData();
  form.append("UPLOADCARE_PUB_KEY", uploadcare.publicKey);
  form.append("UPLOADCARE_STORE", "0");
  for (const [key, value] of Object.entries(metadata)) form.append(`metadata[${key}]`, value);
  form.append("file", await toFormFile(image, filename), filename);
  const timeout = new AbortController();
  const timer = setTimeout(() => timeout.abort(), LIMIT_MS);
  try {
    const request = { method: "POST", body: form, signal: timeout.signal };
    const response = await fetch(uploadcare.url, request);
    if (!response.ok) throw new Error(`The file CDN answered ${response.status}`);
    const { file } = (await response.json()) as { file?: string };
    if (!file) throw new Error("The file CDN gave no id");
    return { uuid: file };
  } finally {
    clearTimeout(timer);
  }
}
