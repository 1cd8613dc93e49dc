import { render, renderHook, screen } from "@testing-library/react-native";
import { IcuTranslatorProvider } from "@tarvik/i18n/icuTranslator";

import { parseOpeningHours } from "@tarvik/opening-hours/parseOpeningHours";
import { DateTime } from "@tarvik/utils/dateTime";

import { getAddress } from "./getAddress";
import { getGmbAddress } from "./getGmbAddress";
import { getWalkingTime } from "./getWalkingTime";
import { formatNickname } from "./formatNickname";
import { type ProductSuffix, useStoreNickname } from "./storeNickname";
import { sortByStoreName } from "./sortByStoreName";
import { StoreTag, StoreTagList } from "./StoreTag";
import { filterAndSortTags, isHighlyRatedTag } from "./storeTags";
import { OpeningHours } from "./OpeningHours";
import { resolveStoreTypeIcon } from "./storeTypeIcons";
import { resolveStoreTypeImage } from "./storeTypeImages";
import { useStoreTypeText } from "./storeTypes";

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

test("an Arabic name doesn't change the order of the words around it", () => {
  const { result } = renderHook(
    () => useStoreNickname({ store: { nickname: "محطة" }, productSuffix: "LUGGAGE_STORAGE" }),
    { wrapper: IcuTranslatorProvider },
  );
  expect(result.current).toBe("\u2068محطة\u2069 Storage Spot");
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

test.each([
  ["Fitness Center", "Gym", "gym.svg"],
  ["Print Shop", "Printing Store", "print-shop.svg"],
  ["Locker", "Locker", "generic-store.svg"],
  ["Car Rental", "Local shop", "generic-store.svg"],
  ["constructor", "Local shop", "generic-store.svg"],
  [undefined, "Local shop", "generic-store.svg"],
])("a store of the type %s is a %s", (type, text, picture) => {
  const { result } = renderHook(() => useStoreTypeText(type));
  expect(result.current).toBe(text);
  expect(JSON.stringify(resolveStoreTypeImage(type))).toContain(picture);
});

test("types without a drawing of their own share one", () => {
  const [other, ups, locker, rental] = [undefined, "The UPS Store", "Locker", "Car Rental"].map(
    resolveStoreTypeIcon,
  );
  expect([ups, locker]).toEqual([other, other]);
  expect(rental).not.toBe(other);
});

const opens = (dayOfWeek: number, openTime: string, closeTime: string) => ({
  dayOfWeek,
  openTime,
  closeTime,
});
const week = {
  openingHours: parseOpeningHours([
    opens(0, "09:00:00", "12:00:00"),
    opens(0, "14:00:00", "18:00:00"),
    opens(1, "20:00:00", "02:00:00"),
    opens(2, "00:00:00", "00:00:00"),
    // Here the hours are unknown, which doesn't mean that the store is always open.
    opens(4, "", ""),
  ]),
  holidays: [
    { id: "h1", name: "Founding Day", date: "2027-03-01" },
    { id: "h2", name: "Sleep Day", date: "2027-03-04" },
  ],
  holidayInfoMessage: ({ name }: { name?: string | null }) => `${name} might affect opening hours`,
};

test("a week of opening hours, which follows the chosen day", () => {
  const march = (day: number) => DateTime.local(2027, 3, day);
  const { rerender } = render(<OpeningHours {...week} start={march(2)} />);
  for (const hours of ["9:00 AM - 12:00 PM", "2:00 PM - 6:00 PM", "8:00 PM - 2:00 AM"]) {
    expect(screen.getByText(hours)).toBeVisible();
  }
  expect(screen.getByText("24 hours")).toBeVisible();
  expect(screen.getAllByText("Closed")).toHaveLength(3);
  // On closed days, no holiday is mentioned.
  expect(screen.getByText("Founding Day might affect opening hours")).toBeVisible();
  expect(screen.queryByText(/Sleep Day/)).toBeNull();

  rerender(<OpeningHours {...week} start={march(10)} />);
  expect(screen.getByText(/Wednesday.*March 10/)).toBeVisible();
});

test.each([
  [
    { addressLines: ["1 Main St", "Floor 2"], locality: "Austin", administrativeArea: "TX" },
    { postalCode: "78701", regionCode: "US" },
    "1 Main St, Floor 2, Austin, TX 78701, United States",
  ],
  [{ addressLines: ["Ku'damm 1"], locality: "Berlin" }, { regionCode: "" }, "Ku'damm 1, Berlin"],
  [{ postalCode: "10719" }, { regionCode: "Germany?" }, "10719, Germany?"],
])("a listing at %j, %j", (street, rest, line) => {
  expect(getGmbAddress({ ...street, ...rest })).toBe(line);
});

test("stores by name, those without one first", () => {
  const stores = [{ name: "Zoo" }, { name: "Äpfel" }, { name: null }, { name: "Bar" }];
  expect(stores.sort(sortByStoreName).map(({ name }) => name)).toEqual([
    null,
    "Äpfel",
    "Bar",
    "Zoo",
  ]);
});
