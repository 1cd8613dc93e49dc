import type { BrowserContext, Locator, Page } from "@playwright/test";

import { createRandom, type Random } from "../../sandbox/server/random";
import type { Sandbox } from "../../sandbox/testing";
import { shiftClock } from "../clock";

/** Somebody with a browser. Everything that they do follows from a seed. */
export interface Person {
  random: Random;
  sandbox: Sandbox;
  browser: BrowserContext;
  /** The one in front comes first. */
  tabs: Page[];
  say: (text: string) => void;
}

export interface Step {
  name: string;
  /** How often it happens, measured against the others. */
  weight: number;
  /** Does as much of it as the current screen allows. */
  take: (person: Person) => Promise<unknown>;
}

/** What people do in one part of the app, and what must hold whatever they did. */
export interface Habits {
  steps: Step[];
  /** Says in words what has gone wrong so far. */
  check?: () => Promise<string[]>;
  /** Runs at the end, when all troubles are over. Returns what the person still can't get. */
  settle?: () => Promise<string[]>;
}

export const chance = ({ random }: Person, percent: number) => random.integer(100) < percent;
export const oneOf = <Item>({ random }: Person, items: readonly Item[]) =>
  items[random.integer(items.length)] as Item;

/** Returns false if it fails: when a page changes under their finger, people do something else. */
export async function attempt({ say }: Person, action: () => Promise<unknown>) {
  try {
    await action();
    return true;
  } catch (error) {
    const [what = "", ...calls] = String(error).split("\n");
    say(`   can't: ${what} ${calls.find((call) => call.includes("waiting for"))?.trim() ?? ""}`);
    return false;
  }
}

/** Presses, sometimes twice. `percent` is how many people do that. */
export const tap = (person: Person, target: Locator, percent = 30) =>
  chance(person, percent)
    ? target.dblclick({ timeout: 5000, delay: 20 })
    : target.click({ timeout: 5000 });

/** Opens a page. If an earlier step back replaces it, opens it again, as people would. */
export async function visit(page: Page, address: string, options: { timeout: number }) {
  for (let tries = 1; ; tries++) {
    try {
      return await page.goto(address, options);
    } catch (error) {
      if (tries === 4 || !/interrupted by another|Not attached/.test(String(error))) throw error;
      await page.waitForTimeout(500);
    }
  }
}

/** Lets minutes pass in an instant, for the back end and for the page in front. */
export async function letPass(person: Person, minutes: number) {
  const { browser, sandbox, say, tabs } = person;
  say(`   waits for ${minutes} minutes`);
  await sandbox.control({ advanceMinutes: minutes });
  await browser.addInitScript(shiftClock, minutes * 60_000);
  await attempt(person, async () => {
    await tabs[0]!.evaluate(shiftClock, minutes * 60_000);
    await tabs[0]!.evaluate(() => void document.dispatchEvent(new Event("visibilitychange")));
  });
}

/** Tells the other tabs that they are hidden. In tests, browsers take all tabs for visible. */
export async function bringToFront(person: Person, tab: Page) {
  const { tabs } = person;
  tabs.sort((a, b) => Number(b === tab) - Number(a === tab));
  await tab.bringToFront();
  for (const each of tabs) {
    await attempt(person, () =>
      each.evaluate(
        (state) => {
          Object.defineProperty(document, "visibilityState", { configurable: true, value: state });
          Object.defineProperty(document, "hidden", {
            configurable: true,
            value: state === "hidden",
          });
          document.dispatchEvent(new Event("visibilitychange"));
        },
        each === tab ? "visible" : "hidden",
      ),
    );
  }
}

const SHORTEST = 5;
const LONGEST = 14;

/**
 * Plays one person's story. The same seed gives the same steps. If something goes wrong, the error
 * lists all steps that led there.
 */
export async function playPerson(
  seed: number,
  given: Pick<Person, "browser" | "sandbox">,
  learn: ((person: Person) => Habits | Promise<Habits>)[],
) {
  const startedAt = Date.now();
  const log: string[] = [];
  // Without this limit, an action that hangs would end the test before it can list the steps.
  given.browser.setDefaultTimeout(60_000);
  const person: Person = {
    ...given,
    random: createRandom(seed),
    tabs: [await given.browser.newPage()],
    say: (text) =>
      void log.push(`${((Date.now() - startedAt) / 1000).toFixed(1).padStart(6)} s  ${text}`),
  };
  const habits = await Promise.all(learn.map((each) => each(person)));
  const steps = habits.flatMap((each) => each.steps);
  const total = steps.reduce((sum, { weight }) => sum + weight, 0);
  const plan = createRandom(seed + 1_000_000);
  const ask = async (question: "check" | "settle") => {
    const answers: string[] = [];
    for (const each of habits) answers.push(...((await each[question]?.()) ?? []));
    return answers;
  };

  let problems: string[] = [];
  for (let left = SHORTEST + plan.integer(LONGEST - SHORTEST); left > 0; left--) {
    let at = plan.integer(total);
    const step = steps.find(({ weight }) => (at -= weight) < 0)!;
    // Each step has its own random numbers, so that they don't depend on how far the last one got.
    person.random = createRandom(plan.integer(2 ** 31));
    const { pathname } = new URL(person.tabs[0]!.url());
    person.say(`${step.name} (on ${pathname})`);
    await step.take(person);
    problems = await ask("check");
    if (problems.length > 0) break;
  }
  if (problems.length === 0) {
    person.say("nothing disturbs any more");
    problems = [...(await ask("settle")), ...(await ask("check"))];
  }
  if (problems.length > 0) {
    throw new Error([`Person ${seed}:`, ...log, "", ...new Set(problems)].join("\n"));
  }
}
