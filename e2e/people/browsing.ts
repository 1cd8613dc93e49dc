import { attempt, bringToFront, type Habits, type Person } from "./person";
import { badNetwork } from "./trouble";

const OPERATIONS = [
  "CancelReservation",
  "EditReservation",
  "GeneratePriceQuote",
  "GetReservation",
  "GetUserProfile",
  "GetUserReservations",
  "PlaceGuestReservationIntent",
  "PlaceReservationIntent",
  "RegisterUser",
  "TipReservation",
];
const TIMEOUT = { timeout: 5000 };

/** What people do on every screen: they change tabs, reload and lose the network. */
export function browsing(owner: Person): Habits {
  const { browser, sandbox } = owner;
  const cutOff = async (person: Person, isOffline: boolean) => {
    await browser.setOffline(isOffline);
    if (isOffline) await person.tabs[0]!.waitForTimeout(person.random.integer(6000));
  };
  return {
    steps: [
      {
        name: "waits",
        weight: 10,
        take: ({ tabs, random }) => tabs[0]!.waitForTimeout(random.integer(5000)),
      },
      {
        name: "reloads the page",
        weight: 12,
        take: (person) => attempt(person, () => person.tabs[0]!.reload(TIMEOUT)),
      },
      {
        name: "goes back",
        weight: 12,
        take: (person) => attempt(person, () => person.tabs[0]!.goBack(TIMEOUT)),
      },
      {
        name: "goes on in another tab",
        weight: 12,
        async take(person) {
          const { tabs } = person;
          const url = tabs[0]!.url();
          const tab = tabs[1] ?? (await browser.newPage());
          const isNew = !tabs.includes(tab);
          if (isNew) tabs.push(tab);
          await bringToFront(person, tab);
          if (isNew && url.startsWith("http")) await attempt(person, () => tab.goto(url, TIMEOUT));
        },
      },
      {
        name: "closes the tab",
        weight: 5,
        async take(person) {
          const [tab, behind] = person.tabs;
          if (!tab || !behind) return;
          person.tabs = [behind];
          // If a tab is closed while it goes back, the whole browser may hang. So wait for it.
          await attempt(person, () => tab.evaluate(() => {}));
          await tab.close();
          await bringToFront(person, behind);
        },
      },
      {
        name: "is in a tunnel",
        weight: 8,
        async take(person) {
          await cutOff(person, true);
          await cutOff(person, false);
        },
      },
      badNetwork(OPERATIONS),
    ],
    async settle() {
      await browser.setOffline(false);
      await sandbox.control({ clearMishaps: true });
      // A payment that still waits for an answer in another tab would hold up all others.
      for (const tab of owner.tabs.splice(1)) await tab.close();
      return [];
    },
  };
}
