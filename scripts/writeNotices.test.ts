import { dependencies } from "../package.json";
import { collectNotices } from "./writeNotices";

test("the notices name every library of the app, and hold the font's licence", () => {
  const notices = collectNotices();
  const missing = Object.entries(dependencies).filter(
    ([name, version]) => !notices.includes(`${name} ${version}`),
  );
  expect(missing).toEqual([]);
  expect(notices).toMatch(/^Instrument Sans[^]{1,200}SIL Open Font License/);
  expect(notices).toContain("Volodymyr Agafonkin");
});
