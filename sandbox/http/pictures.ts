import type { IncomingMessage } from "node:http";

import { Refusal } from "../server/refusal";
import type { Backend, StoredFile } from "../server/types";
import { pictureSvg } from "../world";
import { readForm } from "./readForm";

const DAY_MS = 86_400_000;

/**
 * Takes an uploaded file like the file CDN, and returns its id. After a day, the file is gone unless
 * the back end has asked to keep it.
 */
export async function takeUpload(backend: Backend, request: IncomingMessage) {
  const file = (await readForm(request))?.get("file");
  if (!(file instanceof File)) throw new Refusal("no_file");
  if (!file.type.startsWith("image/")) throw new Refusal("not_an_image");
  const id = backend.random.text(24);
  const content = Buffer.from(await file.arrayBuffer());
  const stored: StoredFile = { name: file.name, type: file.type, content };
  backend.files.set(id, stored);
  backend.clock.later(DAY_MS, () => {
    if (!stored.isKept) backend.files.set(id, undefined);
  });
  return { file: id };
}

/**
 * Returns the picture with this id, cut to the size in the address if there is one. Returns nothing
 * if the picture was deleted.
 */
export function servePicture(backend: Backend, id: string, transformations: string) {
  const file = backend.files.get(id);
  const [, width, height] = /\/scale_crop\/(\d+)x(\d+)\/center\//.exec(transformations) ?? [];
  // If nobody has uploaded this picture, draw one. Drawings fit any size.
  if (!file) {
    return backend.files.has(id) ? null : { type: "image/svg+xml", body: pictureSvg(id) };
  }
  if (!width || !height) return { type: file.type, body: file.content };
  return { type: "image/svg+xml", body: crop(file, Number(width), Number(height)) };
}

const crop = ({ type, content }: StoredFile, width: number, height: number) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><image ` +
  `width="100%" height="100%" preserveAspectRatio="xMidYMid slice" ` +
  `href="data:${type};base64,${content.toString("base64")}"/></svg>`;
