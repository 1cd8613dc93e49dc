import { setIsInStorybook } from "@tarvik/utils/storybook";
import { renderHook } from "@testing-library/react-native";

import { overrideUseMainNavigation, useMainNavigation } from "./useMainNavigation";
import { overrideUseAppPathname, useAppPathname } from "./useScreenName";

jest.mock("expo-router", () => ({
  useNavigation: jest.fn(),
  useNavigationContainerRef: jest.fn(),
  useRouter: jest.fn(),
  useSegments: () => ["[language]", "s"],
}));

test("only a component gallery can replace the navigation and the current path", () => {
  const replacement = {} as ReturnType<typeof useMainNavigation>;
  const read = () => {
    overrideUseMainNavigation(() => replacement);
    overrideUseAppPathname(() => "/gallery");
    const { result } = renderHook(() => [useMainNavigation() === replacement, useAppPathname()]);
    return result.current;
  };
  expect(read()).toEqual([false, "/[language]/s"]);
  setIsInStorybook(true);
  expect(read()).toEqual([true, "/gallery"]);
});
