import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";

import { ESLint, type Linter } from "eslint";

import config from "../eslint.config.js";

const wrong: [file: string, line: string][] = [
  ["packages/utils/sleep.ts", 'import { useUser } from "@/features/customer";'],
  ["api/hooks.ts", 'import { useUser } from "@/features/customer";'],
  ["features/booking/index.ts", 'import { RootLayout } from "@/shell/RootLayout";'],
  ["features/payments/index.ts", 'import { useUser } from "@/features/customer";'],
  ["features/accounts/index.ts", 'import { useUser } from "@/features/customer/UserProvider";'],
  ["shell/startUp.ts", 'import { startSandbox } from "@/sandbox/testing";'],
  ["shell/startUp.ts", 'import texts from "@/locales/en-US/customer.json";'],
  ["shell/startUp.ts", 'import analytics from "@segment/analytics-react-native";'],
  ["packages/rn-components/Text.tsx", 'import { Title1 } from "./typography";'],
  ["packages/utils/sleep.ts", 'import stripe from "@stripe/stripe-react-native";'],
];

const right: typeof wrong = [
  ["features/accounts/index.ts", 'import { useUser } from "@/features/customer";'],
  ["shell/startUp.ts", 'import { useUser } from "@/features/customer";'],
  ["packages/analytics/analytics.ts", 'import analytics from "@segment/analytics-react-native";'],
];

// The README lists the features in the order in which they may build on each other.
const readme = readFileSync(join(__dirname, "../features/README.md"), "utf8");
const features = Array.from(readme.matchAll(/^\| `([\w-]+)\/`/gm), ([, name]) => name);
features.slice(1).forEach((feature, index) => {
  const earlier = features[index];
  wrong.push([`features/${earlier}/index.ts`, `import "@/features/${feature}";`]);
  right.push([`features/${feature}/index.ts`, `import "@/features/${earlier}";`]);
});

const borders = ["import/no-restricted-paths", "import/no-cycle", "no-restricted-imports"];

// By default, the rule first looks for circles in the saved files, so it would miss those that only
// the line under test would close.
const circles = { rules: { "import/no-cycle": ["error", { disableScc: true }] } } as const;
const eslint = new ESLint({
  overrideConfigFile: true,
  overrideConfig: [...config, circles] as Linter.Config[],
});

async function findBreaches([filePath, line]: (typeof wrong)[number]) {
  const [result] = await eslint.lintText(`${line}\n`, { filePath });
  return result?.messages.filter(({ ruleId }) => ruleId && borders.includes(ruleId)) ?? [];
}

test("the README lists every feature", () => {
  const entries = readdirSync(join(__dirname, "../features"), { withFileTypes: true });
  const folders = entries.filter((entry) => entry.isDirectory()).map(({ name }) => name);
  expect([...features].sort()).toEqual(folders.sort());
});

test("an import against the arrows, into a feature, in a circle or past a facade fails", async () => {
  for (const example of wrong) {
    const isRefused = (await findBreaches(example)).length > 0;
    expect({ example, isRefused }).toEqual({ example, isRefused: true });
  }
  for (const example of right) expect(await findBreaches(example)).toEqual([]);
}, 120_000);
