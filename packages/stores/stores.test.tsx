import { render, renderHook, screen } from "@testing-library/react-native";
import { IcuTranslatorProvider } from "@tarvik/i18n/icuTranslator";

import { getAddress } from "./getAddress";
import { getWalkingTime } from "./getWalkingTime";
import { formatNickname, type ProductSuffix, useStoreNickname } from "./storeNickname";
import { StoreTag, StoreTagList } from "./StoreTag";
import { filterAndSortTags, isHighlyRatedTag } from "./storeTags";

test("only complete tags with a known key stay, the heaviest first", () => {
  const tag = { name: "Tag", colorHex: "#fff" };
  const tags = filterAndSortTags([
    { ...tag, key: "most_popular", weight: 1 },
    { ...tag, key: "featured", weight: 10 },
    { ...tag, key: "open_late", weight: 0 },
    { ...tag, key: "open_24_7", weight: null },
    { ...tag, key: "highly_rated", weight: 5, name: "" },
    { ...tag, key: "constructor", weight: 5 },
    null,
  ]);

  expect(tags.map(({ key }) => key)).toEqual(["featured", "most_popular", "open_late"]);
  expect(filterAndSortTags(null)).toEqual([]);
  expect(["dedodevuvo", "highly_rated"].map(isHighlyRatedTag)).toEqual([true, false]);
});

test("badges", () => {
  render(<StoreTagList tags={[{ type: "open_late" }, { type: "new" }, { type: "featured" }]} />);
  expect(screen.getAllByTestId("StoreTag")).toHaveLength(2);
  expect(screen.getAllByText("・")).toHaveLength(1);
  screen.getByText("Open late");
  screen.getByText("Highly rated");

  expect(render(<StoreTag type="new" />).toJSON()).toBeNull();
});

test.each([
  ["Near Big Ben Storage Spot", "en-US", "Near Big Ben"],
  ["Near Big Ben STORAGE SPOT", "de-DE", "Big Ben"],
  ["Linear Café near Soho", "fr-FR", "Linear Café Soho"],
  ["Soho Pickup Point East", "en-US", "Soho East"],
])("%s in %s", (nickname, language, name) => {
  expect(formatNickname({ nickname, language })).toBe(name);
});

test.each<[ProductSuffix | undefined, string | undefined, string]>([
  ["LUGGAGE_STORAGE", "Café", "Soho Storage Spot"],
  ["PACKAGE_ACCEPTANCE", "Café", "Soho Pickup Point"],
  ["LUGGAGE_STORAGE", "Locker", "Soho"],
  [undefined, undefined, "Soho"],
])("the name for %s at a %s", (productSuffix, type, name) => {
  const store = { nickname: "Soho Storage Spot", type };
  const { result } = renderHook(() => useStoreNickname({ store, productSuffix }), {
    wrapper: IcuTranslatorProvider,
  });
  expect(result.current).toBe(name);
});

test("walking times", () => {
  const times = [0, 650, 3880, 3900, 5850].map((metres) => getWalkingTime(metres, "en-US"));
  expect(times).toEqual(["1 min", "10 min", "60 min", "1 hr", "1.5 hr"]);
});

test("an address leaves out what is missing", () => {
  const address = { street: "1 Old St", zipCode: "N1" };
  expect(getAddress({ address, city: { name: "London", state: "", country: "GB" } })).toBe(
    "1 Old St, London, N1, GB",
  );
});
