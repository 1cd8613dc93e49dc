import { doorsAt } from "../../server/lockers";
import type { Backend, Locker } from "../../server/types";
import { page } from "./layout";

export type { LockerRequest } from "../../server/lockers";

const sizeOf = ({ type }: Locker) => type.replace("LOCKER_", "").toLowerCase();

/** Shows the screen and the doors of a locker site, or else the list of all sites. */
export function lockersPage(backend: Backend, siteId: string | null): string {
  const site = backend.world.stores.find(({ id, type }) => id === siteId && type === "Locker");
  if (!site) {
    const sites = [...new Set([...backend.reservations.values()].map(({ store }) => store))];
    const links = sites
      .filter(({ type }) => type === "Locker")
      .map(({ id, name }) => `<p class="entry"><a href="/lockers?store=${id}">${name}</a></p>`);
    return page(null, "Lockers", `<h1>Lockers with bookings</h1>${links.join("")}`);
  }
  const doors = doorsAt(backend, site.id);
  const hidden = `<input type="hidden" name="store" value="${site.id}">`;
  return page(
    null,
    site.name,
    `<h1>${site.name}</h1>
<form class="card row" method="post">${hidden}<input name="code" aria-label="Code" placeholder="Code"
required><button name="action" value="scan">Open the door</button></form>
<section class="card">${doors.map(({ door }) => doorRow(door, hidden)).join("") || "All doors are free."}</section>`,
  );
}

function doorRow(door: Locker, hidden: string): string {
  const { lockerDoor, externalReservationId, status, visit } = door;
  const contents = status === "CHECKED_IN" ? "bags inside" : "empty";
  const [action, text] = visit?.isClosed ? ["confirm", "Confirm"] : ["close", "Close the door"];
  return `<form class="entry" method="post">${hidden}
<div><h2>Door ${lockerDoor}</h2><p class="soft">${sizeOf(door)}, ${contents}, ${visit && !visit.isClosed ? "open" : "shut"}</p></div>
<input type="hidden" name="door" value="${externalReservationId}">
${visit ? `<button class="button main" name="action" value="${action}">${text}</button>` : ""}</form>`;
}
