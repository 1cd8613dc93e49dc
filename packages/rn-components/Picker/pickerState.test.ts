import { COUNTRIES } from "@tarvik/i18n/countries";

import { countryToOption } from "../PhoneNumberInput/countryOptions";
import { dialogHeight, filterOptions, makeOption, toggleOption } from "./pickerState";

const options = ["Berlin", "Alberta", "Rome"].map((label) => makeOption({ label }));

it("finds the text anywhere in a label, in any case", () => {
  const found = (search: string) => filterOptions(options, search).map(({ label }) => label);
  expect(found("BER")).toEqual(["Berlin", "Alberta"]);
  expect(found("bern")).toEqual([]);
  expect(found("")).toHaveLength(3);
});

it.each([
  ["stany zj", ["US"]],
  ["48", ["PL"]],
  ["+48", ["PL"]],
  ["00 48", ["PL"]],
])(
  "finds a country by its name in the app's language and by its calling code: %s",
  (search, found) => {
    const countries = COUNTRIES.map((country) => countryToOption(country, "pl-PL"));
    expect(filterOptions(countries, search).map(({ id }) => id)).toEqual(found);
  },
);

it("adds an option at the end and takes it out again", () => {
  const [berlin, , rome] = options as [(typeof options)[0], unknown, (typeof options)[0]];
  const both = toggleOption([berlin], rome);
  expect(both).toEqual([berlin, rome]);
  expect(toggleOption(both, { ...berlin })).toEqual([rome]);
});

it.each([
  [
    { label: "", fallback: "Any" },
    { id: "Any", label: "Any", value: "Any" },
  ],
  [
    { label: "None", id: 0 },
    { id: "0", label: "None", value: "None" },
  ],
])("makes an option from %j", (input, option) => {
  expect(makeOption(input)).toEqual(option);
});

it.each([
  [{ searchable: true, screenHeight: 800, keyboardHeight: 0 }, 396],
  [{ searchable: false, screenHeight: 800, keyboardHeight: 0 }, 526],
  [{ searchable: true, screenHeight: 800, keyboardHeight: 300 }, 380],
  [{ searchable: true, screenHeight: 700, keyboardHeight: 300 }, 316],
])("fits the dialog above the keyboard: %j", (space, height) => {
  expect(dialogHeight({ ...space, top: 24, bottom: 16 })).toBe(height);
});
