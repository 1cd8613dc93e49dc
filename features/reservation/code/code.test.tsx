import { render } from "@testing-library/react-native";
import * as Brightness from "expo-brightness";
import jsQR from "jsqr";
import { encode } from "uqr";

import { modulesToPath } from "./modulesToPath";
import { useBrightScreen } from "./useBrightScreen";

jest.mock("expo-brightness", () => ({
  setBrightnessAsync: jest.fn(async () => {}),
  restoreSystemBrightnessAsync: jest.fn(async () => {}),
}));

/** Paints the rectangles of the path. A module is `scale` pixels wide. */
function paint(path: string, modules: number, scale: number) {
  const side = modules * scale;
  const pixels = new Uint8ClampedArray(side * side * 4).fill(255);
  for (const [, x, y, width] of path.matchAll(/M(\d+) (\d+)h(\d+)v1h-\d+z/g)) {
    for (let row = Number(y) * scale; row < (Number(y) + 1) * scale; row += 1) {
      const start = row * side + Number(x) * scale;
      pixels.fill(0, start * 4, (start + Number(width) * scale) * 4);
      for (let at = start; at < start + Number(width) * scale; at += 1) pixels[at * 4 + 3] = 255;
    }
  }
  return { pixels, side };
}

test("a scanner reads the text from the drawn code", () => {
  const text = "https://stores.example/bookings?id=a%26b&pin=0042";
  const { data } = encode(text, { border: 4 });
  const { pixels, side } = paint(modulesToPath(data), data.length, 4);
  expect(jsQR(pixels, side, side)?.data).toBe(text);
});

test("a bar at the very end is drawn, too", () => {
  expect(modulesToPath([[true, false, true, true]])).toBe("M0 0h1v1h-1zM2 0h2v1h-2z");
  expect(modulesToPath([[]])).toBe("");
});

function Codes({ shown }: { shown: [boolean, boolean] }) {
  useBrightScreen(shown[0]);
  useBrightScreen(shown[1]);
  return null;
}

test("the screen is bright until the last code has gone, also after a refusal", async () => {
  const { setBrightnessAsync, restoreSystemBrightnessAsync } = jest.mocked(Brightness);
  setBrightnessAsync.mockRejectedValueOnce(new Error("refused"));
  jest.spyOn(console, "error").mockImplementation();
  const settle = () => new Promise((resolve) => setTimeout(resolve));

  const view = render(<Codes shown={[true, false]} />);
  await settle();
  view.rerender(<Codes shown={[false, true]} />);
  await settle();
  expect(setBrightnessAsync).toHaveBeenLastCalledWith(1);
  expect(restoreSystemBrightnessAsync).not.toHaveBeenCalled();

  view.unmount();
  await settle();
  expect(restoreSystemBrightnessAsync).toHaveBeenCalledTimes(1);
});
