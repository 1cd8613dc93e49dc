import { createCodeGuard, createTapCounter, isCode } from "./accessCode";

const CODE = "123456";

function setUp() {
  let time = 0;
  const pass = (seconds: number) => (time += seconds * 1000);
  return { now: () => time, pass };
}

test("after five wrong codes each further one costs twice the time", () => {
  const { now, pass } = setUp();
  const guard = createCodeGuard(now);
  for (let tries = 0; tries < 4; tries++) guard.check("0", CODE);
  expect(guard.isOpen()).toBe(true);
  for (const wait of [30, 60, 120]) {
    expect(guard.check("0", CODE)).toBe(false);
    pass(wait - 1);
    expect(guard.isOpen()).toBe(false);
    pass(1);
    expect(guard.isOpen()).toBe(true);
  }
  expect(guard.check(CODE, CODE)).toBe(true);
  expect(guard.check("0", CODE)).toBe(false);
  expect(guard.isOpen()).toBe(true);
});

test("ten taps only count in quick succession", () => {
  const { now, pass } = setUp();
  const tap = createTapCounter(now);
  const series = (seconds: number) => Array.from({ length: 10 }, () => (pass(seconds), tap()));
  expect(series(1)).not.toContain(true);
  pass(10);
  expect(series(0.3).indexOf(true)).toBe(9);
  expect(tap()).toBe(false);
});

test.each([
  ["", false],
  ["12345", false],
  ["417o95", false],
  [CODE, true],
])("the code %p can open the settings: %p", (code, isIt) => expect(isCode(code)).toBe(isIt));
