import type { IncomingMessage } from "node:http";

import { Refusal } from "../server/refusal";
import type { Backend, StoredFile } from "../server/types";
import { pictureSvg } from "../world";
import { readForm } from "./readForm";

/** Takes a file as the file CDN does, and answers its id. */
export async function takeUpload(backend: Backend, request: IncomingMessage) {
  const file = (await readForm(request))?.get("file");
  if (!(file instanceof File)) throw new Refusal("no_file");
  if (!file.type.startsWith("image/")) throw new Refusal("not_an_image");
  const id = backend.random.text(24);
  const content = Buffer.from(await file.arrayBuffer());
  backend.files.set(id, { name: file.name, type: file.type, content });
  return { file: id };
}

/** The picture behind an id, as it came or cut to the size that the address asks for. */
export function servePicture(backend: Backend, id: string, transformations: string) {
  const file = backend.files.get(id);
  const [, width, height] = /\/scale_crop\/(\d+)x(\d+)\/center\//.exec(transformations) ?? [];
  // What nobody has uploaded is drawn, and drawings fit any frame.
  if (!file) return { type: "image/svg+xml", body: pictureSvg(id) };
  if (!width || !height) return { type: file.type, body: file.content };
  return { type: "image/svg+xml", body: crop(file, Number(width), Number(height)) };
}

const crop = ({ type, content }: StoredFile, width: number, height: number) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}"><image ` +
  `width="100%" height="100%" preserveAspectRatio="xMidYMid slice" ` +
  `href="data:${type};base64,${content.toString("base64")}"/></svg>`;
