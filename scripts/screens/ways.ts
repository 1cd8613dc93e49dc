import type { SampleName } from "../../sandbox/server/sampleBookings";
import type { Screen, Visitor } from "./screens";

/** What is done on one screen after the other; each stop is a picture. */
type Step = [stop: string, step: (visitor: Visitor) => Promise<unknown>];

export async function walk(visitor: Visitor, steps: Step[], last: string) {
  for (const [stop, step] of steps) {
    await step(visitor);
    if (stop === last) return;
  }
}

export const stopsOf = (way: string, start: Omit<Screen, "name">, steps: Step[]): Screen[] =>
  steps.map(([stop]) => ({
    ...start,
    name: `${way}-${stop}`,
    steps: (visitor) => walk(visitor, steps, stop),
  }));

/** The way of a guest at a store's tablet. */
export const KIOSK_STEPS: Step[] = [
  ["guest", ({ press }) => press("Start booking")],
  ["bags", ({ press }) => press("I’m not a guest")],
  ["dates", ({ press }) => press("Continue")],
  [
    "summary",
    async ({ press, see }) => {
      await press("Continue");
      await see("Price details");
    },
  ],
  ["name", ({ press }) => press("Continue")],
  [
    "card",
    async ({ press, fill }) => {
      await fill("Tell us your name", "Ann Lee");
      await fill("Enter your email", "ann@example.com");
      await press("Complete Booking");
    },
  ],
  ["confirmed", ({ press }) => press("Hold a card to it")],
];

const page = (sample: SampleName, path = "") => ({ path: `/s/confirmation/ID${path}`, sample });

const understand = async ({ press }: Visitor) => {
  await press("Yes, I understand.");
  await press("Continue");
};

async function choosePicture({ page, press }: Visitor, button: string) {
  const chooser = page.waitForEvent("filechooser");
  await press(button);
  await (await chooser).setFiles("assets/icon.png");
}

/** What can be done with a booking. */
export const bookingWays: Screen[] = [
  ...stopsOf("change", page("drop-off"), [
    ["start", ({ press }) => press("Edit")],
    ["more", ({ page }) => page.getByTestId("number-selector-increment").first().click()],
    ["done", ({ press }) => press("Confirm and pay")],
  ]),
  ...stopsOf("cancel", page("drop-off", "/cancel"), [
    ["reason", ({ press }) => press("Found another service")],
    ["other-store", ({ press }) => press("Continue")],
    ["question", ({ press }) => press("Get a refund instead")],
    ["done", ({ press }) => press("Cancel Booking")],
  ]),
  ...stopsOf("cancel-closed", page("drop-off", "/cancel"), [
    [
      "proof",
      async ({ press }) => {
        await press("Store closed");
        await press("Continue");
        await press("Get a refund instead");
      },
    ],
  ]),
  ...stopsOf("review", page("to-review"), [
    ["stars", ({ press }) => press("How was your experience with {{storeName}}?")],
    ["reasons", ({ press }) => press("5 / 5")],
    [
      "words",
      async ({ press }) => {
        await press("Fast service");
        await press("Continue");
      },
    ],
    ["tip", ({ press }) => press("Skip")],
  ]),
  ...stopsOf("review-bad", page("to-review-no-tips"), [
    [
      "reasons",
      async ({ press }) => {
        await press("How was your experience with {{storeName}}?");
        await press("2 / 5");
      },
    ],
    [
      "done",
      async ({ press }) => {
        await press("Store closed");
        await press("Continue");
        await press("Skip");
      },
    ],
  ]),
  ...stopsOf("lockers", page("lockers"), [
    ["doors", ({ press }) => press("Store my stuff")],
    ["load", ({ press }) => press("Get drop off code")],
    ["time", understand],
    ["screen", understand],
    ["timer", understand],
    ["code", ({ press }) => press("Start timer")],
    ["issues", ({ press }) => press("I had issues")],
  ]),
  ...stopsOf("lockers-app", page("lockers-app-taken"), [
    ["doors", ({ press }) => press("Pick up my stuff")],
    ["question", ({ press }) => press("Open door")],
    ["done", ({ press }) => press("Yes, I'm picking up all my items")],
  ]),
  ...stopsOf("chat", { ...page("to-write-to"), isSignedIn: true }, [
    ["empty", ({ press }) => press("Message store")],
    [
      "answer",
      async ({ press, fill, page }) => {
        await fill("Write a message", "Can I come at seven?");
        await press("Send");
        await page.getByText("Claro").waitFor();
      },
    ],
    ["message", ({ page }) => page.getByRole("log").getByRole("button").first().click()],
  ]),
  ...stopsOf("camera", page("drop-off", "/bag-picture-camera"), [
    [
      "on",
      async ({ page }) => {
        await page.context().grantPermissions(["camera"]);
        await page.reload();
        await page.locator("video").waitFor();
      },
    ],
  ]),
  ...stopsOf("camera-off", page("drop-off", "/bag-picture-camera"), [
    ["start", async () => {}],
    ["taken", (visitor) => choosePicture(visitor, "Take picture")],
    ["saved", ({ press }) => press("Looks good")],
  ]),
  ...stopsOf("code", page("drop-off"), [["sheet", ({ press }) => press("Show QR Code")]]),
];
