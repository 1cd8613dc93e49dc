import { TEST_CARDS } from "../../server/cards";
import { COUPONS } from "../../server/coupons";
import { DEMO_EMAIL, DEMO_PHONE } from "../../server/demoAccount";
import type { Backend } from "../../server/types";
import { page } from "./layout";

const list = (entries: readonly (readonly [string, string])[]) =>
  `<dl>${entries.map(([name, about]) => `<dt>${name}</dt><dd>${about}</dd>`).join("")}</dl>`;

const inGroups = (number: string) => number.replace(/(\d{4})(?=\d)/g, "$1 ");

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

<section class="card"><h2>Coupons</h2>
${list(COUPONS.map(({ code, about }) => [code, about]))}</section>`,
  );
