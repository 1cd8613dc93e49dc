import { previewDeployDomain } from "./baseConfig";

// The hosting service cuts longer labels before it adds the hash.
const MAX_LABEL_LENGTH = 56;

/** Where the hosting service puts a branch's deployment of a web app. Needs a browser's digest. */
export async function vercelPreviewUrl(branch: string, projectName: string) {
  const label = `${projectName}-git-${branch}`.slice(0, MAX_LABEL_LENGTH);
  const digest = await crypto.subtle.digest(
    "SHA-256",
    new TextEncoder().encode(`git-${branch}${projectName}`),
  );
  const hash = Array.from(new Uint8Array(digest).slice(0, 3), (byte) =>
    byte.toString(16).padStart(2, "0"),
  ).join("");
  return `https://${`${label}-${hash}.${previewDeployDomain}`.replaceAll("/", "-")}`;
}
