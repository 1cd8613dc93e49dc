import { attempt, bringToFront, chance, type Habits, oneOf, type Person } from "./person";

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

/** Tabs, reloads and bad networks, whatever the screen is about. */
export function browsing({ browser, sandbox }: Person): Habits {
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
          if (!tabs.includes(tab)) {
            tabs.push(tab);
            if (url.startsWith("http")) await attempt(person, () => tab.goto(url, TIMEOUT));
          }
          await bringToFront(person, tab);
        },
      },
      {
        name: "closes the tab",
        weight: 5,
        async take(person) {
          const [tab, behind] = person.tabs;
          if (!tab || !behind) return;
          person.tabs = [behind];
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
      {
        name: "has a bad network",
        weight: 25,
        async take(person) {
          for (let count = 1 + person.random.integer(3); count > 0; count--) {
            const operation = oneOf(person, OPERATIONS);
            const action = oneOf(person, ["lose", "lose", "drop", "delay"] as const);
            const ms = 1000 + person.random.integer(9000);
            const times = chance(person, 30) ? 3 : 1;
            person.say(`   ${operation}: ${action}${times > 1 ? " three times" : ""}`);
            await sandbox.control({ mishap: { operation, action, ms, times } });
          }
        },
      },
    ],
    async settle() {
      await browser.setOffline(false);
      await sandbox.control({ clearMishaps: true });
      return [];
    },
  };
}
