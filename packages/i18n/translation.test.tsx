import { act, render, renderHook, screen } from "@testing-library/react-native";
import { Text } from "react-native";

import { appTranslator, getCurrentLocale, resourceLazyLoading } from "./appTranslator";
import { BackwardsCompatibilityPostProcessor } from "./BackwardsCompatibilityPostProcessor";
import { IcuTranslatorProvider, icuTranslator, useICUTranslation } from "./icuTranslator";
import { Trans } from "./Trans";
import { useDisplayRegionName } from "./useDisplayNames";
import { replaceTranslation, usePlaceTranslation, useTranslation } from "./useTranslation";

const polish = {
  cmp: {
    bagPicker: {
      numOfBags_one: "{{count}} torba",
      numOfBags_few: "{{count}} torby",
      numOfBags_many: "{{count}} toreb",
      numOfBags_other: "{{count}} torby łącznie",
    },
    referralCodeReceivedModal: { coupon: "Przy kasie <bold>użyj kodu {{ coupon }}</bold>." },
  },
};
const japanese = {
  cmp: {
    bagPicker: { numOfBags_other: "荷物{{count}}個" },
    referralCodeReceivedModal: { coupon: "<bold>コード{{ coupon }}</bold>を使う" },
  },
};

function Sample() {
  const { t } = useTranslation();
  const { t: icu } = useICUTranslation("store");
  const bags = [0, 1, 1.5, 2, 5].map((count) => t("cmp.bagPicker.numOfBags", { count }));
  return (
    <>
      <Text testID="bags">{bags.join(", ")}</Text>
      <Text testID="walk">{icu("helpers.distance.walkingTimeInMinutesV2", { time: 4 })}</Text>
      <Text testID="coupon">
        <Trans
          i18nKey="cmp.referralCodeReceivedModal.coupon"
          values={{ coupon: "<b>5 & {{count}}" }}
          components={{ bold: <Text testID="bold" /> }}
        />
      </Text>
    </>
  );
}

beforeAll(() => {
  appTranslator.addResourceBundle("pl-PL", "customer", polish);
  appTranslator.addResourceBundle("ja-JP", "customer", japanese);
  appTranslator.addResourceBundle("pl-PL", "store", {
    helpers: { distance: { walkingTimeInMinutesV2: "{time} min pieszo" } },
  });
});

afterEach(() => act(() => appTranslator.changeLanguage("en-US")));

test.each([
  {
    language: "en-US",
    bags: "0 bags, 1 bag, 1.5 bags, 2 bags, 5 bags",
    walk: "4 min",
    coupon: "Use the code <b>5 & {{count}} at checkout.",
    bold: "Use the code <b>5 & {{count}}",
  },
  {
    language: "pl-PL",
    bags: "0 toreb, 1 torba, 1.5 torby łącznie, 2 torby, 5 toreb",
    walk: "4 min pieszo",
    coupon: "Przy kasie użyj kodu <b>5 & {{count}}.",
    bold: "użyj kodu <b>5 & {{count}}",
  },
  {
    language: "ja-JP",
    bags: "荷物0個, 荷物1個, 荷物1.5個, 荷物2個, 荷物5個",
    walk: "4 分",
    coupon: "コード<b>5 & {{count}}を使う",
    bold: "コード<b>5 & {{count}}",
  },
])("a screen in $language", async ({ language, ...texts }) => {
  render(<Sample />, { wrapper: IcuTranslatorProvider });
  await act(() => appTranslator.changeLanguage(language));
  for (const [id, text] of Object.entries(texts)) {
    expect(screen.getByTestId(id)).toHaveTextContent(text);
  }
});

test("a language without tables keeps its locale and shows English texts", async () => {
  await appTranslator.changeLanguage("el-GR");
  expect(getCurrentLocale()?.countryCode).toBe("GR");
  expect(appTranslator.t("rn-app:cmp.languageSelector.done")).toBe("Done");
  expect(icuTranslator.t("store:helpers.openingHours.closesAtV2", { time: "18:00" })).toBe(
    "Closes at 18:00",
  );
});

test("the loader names what it can't load", () => {
  const loaded = jest.fn();
  resourceLazyLoading.read("el-GR", "customer", loaded);
  const message = "No loader for namespace customer and language el-GR";
  expect(loaded).toHaveBeenCalledWith(new Error(message), false);
});

test("names of places may contain full stops, and need no translation", async () => {
  appTranslator.addResourceBundle("de-DE", "shared", {
    const: { place: { "St. Ives": "Sankt Ives" } },
  });
  const { result } = renderHook(() => usePlaceTranslation());
  await act(() => appTranslator.changeLanguage("de-DE"));
  for (const translate of [result.current[0], appTranslator.pt]) {
    expect(["St. Ives", "Rome", "constructor", 7].map(translate)).toEqual([
      "Sankt Ives",
      "Rome",
      "constructor",
      "",
    ]);
  }
});

test.each([
  ["{{ name }} has {{count}} {{bags}}", "$& 2 has 2 {{bags}}"],
  ["Plain", "Plain"],
])("fills the placeholders in %j", (text, filled) => {
  const { process } = BackwardsCompatibilityPostProcessor;
  expect(process(text, "key", { name: "$& {{count}}", count: 2 }, null)).toBe(filled);
});

test("names countries in the app's language", async () => {
  const { result } = renderHook(() => useDisplayRegionName());
  expect(result.current.of("DE")).toBe("Germany");
  await act(() => appTranslator.changeLanguage("de-DE"));
  expect(result.current.of("DE")).toBe("Deutschland");
});

test("an app can use a translator of its own", () => {
  const own = { t: () => "Own text", i18n: appTranslator, ready: true };
  replaceTranslation({ useTranslation: () => own, Trans: () => <Text>Own rich text</Text> });
  render(<Sample />, { wrapper: IcuTranslatorProvider });
  expect(screen.getByTestId("walk")).toHaveTextContent("Own text");
  expect(screen.getByText("Own rich text")).toBeVisible();
  replaceTranslation({ useTranslation: undefined, Trans: undefined });
});

test("wrong keys don't compile", () => {
  // @ts-expect-error -- no such text
  expect(appTranslator.t("cmp.bagPicker.numOfBugs")).toBe("cmp.bagPicker.numOfBugs");
  // @ts-expect-error -- a text of another namespace, without its name in front
  expect(appTranslator.t("controls.searchThisArea")).toBe("controls.searchThisArea");
});
