/*
 * Builds the start page, which explains the sandbox and links to its other pages and into the app.
 * Its contents come from the data the back end itself uses, such as the test cards, coupons,
 * sample bookings and the world's stores, so an entry added there appears here as well. The small
 * helpers only shape that data into pairs for list, which turns them into a definition list.
 */
import { SANDBOX_KIOSK_CODE } from "@tarvik/config/sandboxKioskCode";

import { TEST_CARDS } from "../../server/cards";
import { COUPONS } from "../../server/coupons";
import { DEMO_EMAIL, DEMO_PHONE } from "../../server/demoAccount";
import { SAMPLES } from "../../server/sampleBookings";
import type { Backend } from "../../server/types";
import type { Store } from "../../world";
import { page } from "./layout";

function describeHotel({ partnershipInfo, acceptsDirectPayments, ...store }: Store) {
  // A store without a partnership counts as having no free days, which drops that phrase.
  const freeDays = partnershipInfo?.freeDays ?? 0;
  // Conditions that fail leave false or undefined behind, and the filter removes them before
  // joining. With 2 free days and a kept fee, the result is "its own guests store for free (2 of
  // their days), but pay the fee".
  return [
    freeDays > 0 && `its own guests store for free (${freeDays} of their days)`,
    partnershipInfo?.keepsFee && "but pay the fee",
    acceptsDirectPayments && "takes cash",
    store.excludedReservationSources.includes("walk_in") && "takes no one else's bags",
  ]
    .filter(Boolean)
    .join(", ");
}

const list = (entries: readonly (readonly [string, string])[]) =>
  `<dl>${entries.map(([name, about]) => `<dt>${name}</dt><dd>${about}</dd>`).join("")}</dl>`;

/**
 * The lookahead adds a space only if another digit follows, so none is left at the end:
 * "123456789" becomes "1234 5678 9".
 */
const inGroups = (number: string) => number.replace(/(\d{4})(?=\d)/g, "$1 ");

/**
 * The signs shown are those of the second to fourth London stores, as slice leaves out the first.
 * The tablet section lists only Paris stores with a partnership. The keys of SAMPLES become the
 * last part of the /samples/ links.
 */
export const homePage = ({ appUrl, world }: Backend): string =>
  page(
    "/",
    "About",
    `<h1>Everything behind the app, on your machine</h1>
<p class="lead">This process plays the back end and the services around it:
${world.stores.length} storage spots in ${world.cities.length} cities, bookings, payments and
mails. Nothing leaves your computer, no money moves, and a restart forgets it all.</p>
<p class="row"><a class="button main" href="${appUrl}">Open the app</a>
<a class="button" href="/outbox">Read codes and mails</a>
<a class="button" href="/control">Make things go wrong</a></p>

<section class="card"><h2>Sign in</h2>
<p class="soft">A traveller with bookings, credits and a saved card. The code arrives in the
<a href="/outbox">outbox</a>.</p>
${list([
  ["E-mail", DEMO_EMAIL],
  ["Phone", DEMO_PHONE],
])}</section>

<section class="card"><h2>Pay</h2>
<p class="soft">Any date ahead and any security code will do.</p>
${list(TEST_CARDS.map(({ number, about }) => [inGroups(number), about]))}</section>

<section class="card"><h2>See a booking</h2>
<p class="soft">Each press makes a new one and opens it as the guest who made it.
<a href="/bookings">The counter</a> takes the bags in, and so do <a href="/lockers">the lockers</a>.
What customers write arrives in <a href="/chats">the shops' chats</a>.</p>
<p class="row">${Object.entries(SAMPLES)
      .map(([name, { about }]) => `<a class="button" href="/samples/${name}">${about}</a>`)
      .join(" ")}</p></section>

<section class="card"><h2>Scan the sign at a store's door</h2>
<p class="row">${world.stores
      .filter(({ city }) => city.slug === "london")
      .slice(1, 4)
      .map(
        ({ id, name }) =>
          `<a class="button" href="${appUrl}/en/s/location/${id}?utm_source=store_sign">${name}</a>`,
      )
      .join(" ")}</p></section>

<section class="card"><h2>Stand at a store's tablet</h2>
<p class="soft">In the app's settings press the version at the bottom and, under "Kiosk mode", bind the
device to one of these hotels. Ten quick taps on the logo and the code ${SANDBOX_KIOSK_CODE} lead to the
tablet's own settings, where it is unbound.</p>
${list(
  world.stores
    .filter(({ partnershipInfo, city }) => partnershipInfo && city.slug === "paris")
    .map((store) => [store.id, describeHotel(store)]),
)}</section>

<section class="card"><h2>Coupons</h2>
${list(COUPONS.map(({ code, about }) => [code, about]))}</section>`,
  );
