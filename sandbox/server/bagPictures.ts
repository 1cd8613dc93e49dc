import { Refusal } from "./refusal";
import type { Backend, Reservation } from "./types";

/** The id that builds send if they upload no pictures. */
const STAND_IN_FILE = "00000000-0000-4000-8000-000000000000";

/** Asks the file CDN to keep an uploaded file, which it would delete after a day. */
export function keepFile(backend: Backend, id: string): void {
  if (id === STAND_IN_FILE) return;
  const file = backend.files.get(id);
  if (!file) throw new Refusal("file_not_found");
  file.isKept = true;
}

export function saveBagPicture(
  backend: Backend,
  { id: reservationId }: Reservation,
  externalId: string,
): void {
  keepFile(backend, externalId);
  // After a broken connection, browsers send the request again. Don't add the picture twice.
  const isKnown = backend.bagPictures.some((picture) => picture.externalId === externalId);
  if (isKnown && externalId !== STAND_IN_FILE) return;
  const id = `picture_${backend.random.text(8)}`;
  backend.bagPictures.push({ id, reservationId, externalId, type: "BAG", subType: null });
}

export function deleteBagPicture(
  backend: Backend,
  { id: reservationId }: Reservation,
  id: string | null | undefined,
): void {
  const at = backend.bagPictures.findIndex(
    (picture) => picture.id === id && picture.reservationId === reservationId,
  );
  if (at < 0) throw new Refusal("file_not_found");
  backend.bagPictures.splice(at, 1);
}

export const bagPicturesOf = (backend: Backend, { id }: Reservation) =>
  backend.bagPictures.filter(({ reservationId }) => reservationId === id);
