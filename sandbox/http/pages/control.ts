/*
 * Serves a fixed page whose script does all the work in the browser. The markup holds no state:
 * the script reads /control.json at once and then every three seconds, and show writes the result
 * into the elements by their ids. Buttons and checkboxes post a small JSON body to /control, and
 * the reply is drawn by the same show, so both addresses have to answer with the same shape. A
 * refused request changes nothing on the page and shows the reply's error in an alert.
 */
import { page } from "./layout";

/**
 * The chosen name is sent as the mishap's operation, which takeMishap compares letter for letter
 * with the operation of a request. A misspelt entry would therefore never match and would stay in
 * the queue. "*" matches every operation and is shown as "any operation". The first fitting mishap
 * in the queue wins, so with "*" armed before "GetReservation", the next GetReservation request
 * uses up the "*" one.
 */
const OPERATIONS = [
  "PlaceReservationIntent",
  "PlaceGuestReservationIntent",
  "GetReservation",
  "GeneratePriceQuote",
  "NearbyStorageSpots",
  "GetUserProfile",
  "RefreshToken",
  "*",
];

/**
 * Takes pairs of the value to send and the text to show, so ["drop", "never arrives"] gives an
 * option that reads "never arrives" and sends "drop". Both are inserted as they stand, so they
 * have to be fixed text without quotes or markup. The values for the second list must be actions
 * that Mishap knows.
 */
const options = (entries: readonly (readonly [string, string])[]) =>
  entries.map(([value, name]) => `<option value="${value}">${name}</option>`).join("");

/**
 * Each data-send attribute is a whole request body. It stands in single quotes because JSON needs
 * the double ones, so an apostrophe inside would cut it short. The ids of the three checkboxes are
 * also the names of their switches, and the script uses them for both. The script joins strings
 * with plus signs because a template placeholder in it would be filled in here on the server.
 * "Back to now" sends an explicit null, since applyControl leaves the clock alone when the field
 * is absent. The 5000 ms for a delay must agree with the "5 s" in its label.
 */
export const controlPage = (): string =>
  page(
    "/control",
    "Control",
    `<h1>Control</h1>
<p class="lead">Move bookings on, or make the back end misbehave and see how the app copes.
Tests send the same as JSON: <code>POST /control</code>.</p>

<section class="card"><h2>Bookings</h2>
<p class="soft">What the staff at the counter would do.</p>
<div id="bookings"></div></section>

<section class="card"><h2>Payments</h2>
<label class="switch"><input type="checkbox" id="keepProcessing">Keep bookings processing</label>
<label class="switch"><input type="checkbox" id="keepRefusedOpen">Leave a booking's payment open when
its card is refused</label>
<label class="switch"><input type="checkbox" id="keepUnpaidBooking">Refuse whoever has an unpaid booking
at the same store</label>
<div class="row">
<button data-send='{"declineNextCard":"card_declined"}'>Decline the next card</button>
<button data-send='{"declineNextPaypal":"The payer has no money."}'>Decline the next PayPal</button>
<button data-send='{"failNextBooking":"The store can no longer take your bags."}'>Fail the next
booking after its payment</button></div>
<p class="soft" id="payments"></p></section>

<section class="card"><h2>Card reader at a store's tablet</h2>
<div class="row"><button data-send='{"reader":"away"}'>Take it away</button>
<button data-send='{"reader":"there"}'>Bring it back</button>
<button data-send='{"reader":"updating"}'>Have it update itself</button>
<button data-send='{"readerBattery":10}'>Empty its battery</button>
<button data-send='{"loseReaderAnswer":true}'>Lose its next answer</button></div>
<p class="soft" id="reader"></p></section>

<section class="card"><h2>The next request</h2>
<div class="row">
<select id="operation" aria-label="Operation">${options(
      OPERATIONS.map((name) => [name, name === "*" ? "any operation" : name]),
    )}</select>
<select id="action" aria-label="What happens">${options([
      ["lose", "done, but the reply is lost"],
      ["drop", "never arrives"],
      ["delay", "is answered 5 s late"],
      ["error", "is refused with a code"],
      ["status", "gets HTTP 500"],
    ])}</select>
<input id="code" aria-label="Code" placeholder="out_of_capacity" hidden>
<button id="arm">Arrange</button></div>
<p class="soft" id="mishaps"></p></section>

<section class="card"><h2>Realtime events</h2>
<p class="soft">What tells an open page that its booking has changed.</p>
<div class="row"><button data-send='{"realtime":"cut"}'>Break the connections</button>
<button data-send='{"realtime":"refuse"}'>Refuse them, too</button>
<button data-send='{"realtime":"on"}'>Allow them again</button></div></section>

<section class="card"><h2>Messages to shops</h2>
<p class="soft">Read and answer them in <a href="/chats">the shops' chats</a>.</p>
<div class="row"><button data-send='{"shopAnswers":"never"}'>No answer by itself</button>
<button data-send='{"shopAnswers":"late"}'>A late one</button>
<button data-send='{"shopAnswers":"soon"}'>A quick one</button>
<button data-send='{"loseChatAnswer":true}'>Lose the next acknowledgement</button></div></section>

<section class="card"><h2>Sign-in</h2>
<div class="row"><button data-send='{"expireTokens":true}'>Expire all tokens</button>
<button data-send='{"revokeRefreshTokens":true}'>End all sessions</button></div></section>

<section class="card"><h2>Clock</h2>
<p class="soft" id="now"></p>
<div class="row"><button data-send='{"advanceMinutes":60}'>An hour on</button>
<button data-send='{"advanceMinutes":1440}'>A day on</button>
<button data-send='{"clock":null}'>Back to now</button></div></section>

<section class="card"><h2>Start over</h2>
<p class="soft">Forgets every booking, account and switch.</p>
<div class="row"><button data-send='{"reset":true}'>Reset</button></div></section>

<script>
const find = (id) => document.getElementById(id);
const lasting = ["keepProcessing", "keepRefusedOpen", "keepUnpaidBooking"];
const stateOf = ({ status, checkedInAt, checkedOutAt }) =>
  checkedOutAt ? "picked up" : checkedInAt && status === "CONFIRMED" ? "in the store"
    : status.toLowerCase().replace("_", " ");

function show({ now, switches, mishaps, reservations }) {
  const time = new Date(now).toLocaleString([], { dateStyle: "full", timeStyle: "short" });
  find("now").textContent = "For the back end it is " + time + ".";
  for (const name of lasting) find(name).checked = switches[name];
  find("payments").textContent = [
    switches.declineNextCard && "The next card will be declined.",
    switches.declineNextPaypal && "The next PayPal payment will be declined.",
    switches.failNextBooking && "The next paid booking will fail.",
  ].filter(Boolean).join(" ");
  find("reader").textContent = "It is " + switches.reader + ", its battery at "
    + switches.readerBattery + " %."
    + (switches.loseReaderAnswer ? " Its next answer will be lost." : "");
  find("mishaps").textContent = mishaps
    .map(({ operation, action, code }) => operation + ": " + action + (code ? " " + code : ""))
    .join(", ");
  const rows = reservations.map((each) => {
    const row = document.createElement("div");
    row.className = "entry";
    const text = row.appendChild(document.createElement("div"));
    text.appendChild(document.createElement("p")).textContent = each.store;
    const about = text.appendChild(document.createElement("p"));
    about.className = "soft";
    about.textContent = [each.reservationCode, stateOf(each), each.customer].join(" · ");
    if (each.status === "CONFIRMED" && !each.checkedOutAt) {
      const button = row.appendChild(document.createElement("button"));
      button.textContent = each.checkedInAt ? "Check out" : "Check in";
      button.onclick = () => send({ [each.checkedInAt ? "checkOut" : "checkIn"]: each.id });
    }
    return row;
  });
  find("bookings").replaceChildren(...rows);
}

const send = async (body) => {
  const reply = await fetch("/control", { method: "POST", body: JSON.stringify(body) });
  const state = await reply.json();
  if (reply.ok) show(state);
  else alert(state.error);
};
const refresh = async () => show(await (await fetch("/control.json")).json());

for (const button of document.querySelectorAll("[data-send]"))
  button.onclick = () => send(JSON.parse(button.dataset.send));
for (const name of lasting)
  find(name).onchange = ({ target }) => send({ [name]: target.checked });
find("action").onchange = ({ target }) => (find("code").hidden = target.value !== "error");
find("arm").onclick = () => {
  const mishap = { operation: find("operation").value, action: find("action").value };
  if (mishap.action === "error") mishap.code = find("code").value || find("code").placeholder;
  if (mishap.action === "delay") mishap.ms = 5000;
  send({ mishap });
};
refresh();
setInterval(refresh, 3000);
</script>`,
  );
