import { renderHook } from "@testing-library/react-native";
import { Dimensions, type View } from "react-native";

import { useInView } from "./useInView";

const MARGIN = 122;

test("a view counts as seen when its lower edge is above the margin", () => {
  const limit = Dimensions.get("window").height - MARGIN;
  const calls: string[] = [];
  let bottom = limit + 1;
  const viewRef = {
    current: {
      measureInWindow: (tell: (...frame: number[]) => void) => tell(0, bottom - 80, 300, 80),
    } as unknown as View,
  };
  const { result, rerender } = renderHook(
    ({ currentScrollYPos }: { currentScrollYPos: number }) =>
      useInView({
        viewRef,
        currentScrollYPos,
        windowHeightMargin: MARGIN,
        onEnter: () => calls.push("enter"),
        onInitialEnter: () => calls.push("first"),
        onExit: () => calls.push("exit"),
      }),
    { initialProps: { currentScrollYPos: 0 } },
  );
  const scrollTo = (edge: number, currentScrollYPos: number) => {
    bottom = edge;
    rerender({ currentScrollYPos });
    return result.current;
  };
  expect(result.current).toBe(false);
  expect(scrollTo(limit, 1)).toBe(true);
  expect(scrollTo(0, 2)).toBe(false);
  expect(scrollTo(1, 3)).toBe(true);
  expect(calls).toEqual(["enter", "first", "exit", "enter"]);
});
