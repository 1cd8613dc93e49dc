import type { IncomingMessage } from "node:http";

import { Refusal } from "../server/refusal";
import type { Backend, StoredFile } from "../server/types";
import { pictureSvg } from "../world";
import { readForm } from "./readForm";

/** Stores an uploaded file like the file CDN, and returns its id. */
export async function takeUpload(backend: Backend, request: IncomingMessage) {
  const file = (await readForm(request))?.get("file");
  if (!(file instanceof File)) throw new Refusal("no_file");
  if (!file.type.startsWith("image/")) throw new Refusal("not_an_image");
  const id = backend.random.text(24);
  const content = Buffer.from(await file.arrayBuffer());
  backend.files.set(id, { name: file.name, type: file.type, content });
  return { file: id };
}

/** Returns the picture with this id, cut to the size in the address if there is one. */
export function servePicture(backend: Backend, id: string, transformations: string) {
  const file = backend.files.get(id);
  const [, width, height] = /\/scale_crop\/(\d+)x(\d+)\/center\//.exec(transformations) ?? [];
  // If nobody has uploaded this picture, draw one. Drawings fit any size.
  if (!file) return { type: "image/svg+xml", body: pictureSvg(id) };
  if (!width || !height) return { type: file.type, body: file.content };
  return { type: "image/svg+xml", body: crop(file, Number(width), Number(height)) };
}

const crop = ({ type, content }: StoredFile, width: number, height: number) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><image ` +
  `width="100%" height="100%" preserveAspectRatio="xMidYMid slice" ` +
  `href="data:${type};base64,${content.toString("base64")}"/></svg>`;
