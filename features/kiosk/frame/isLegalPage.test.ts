import { isLegalPage } from "./isLegalPage";

jest.mock("@tarvik/config/config", () => ({
  Config: { apps: { customer: "https://site.example" } },
}));

test.each([
  ["https://site.example/legal/terms", true],
  ["https://site.example/pt-PT/legal/privacy?from=kiosk", true],
  ["https://site.example/en/s/login", false],
  ["https://site.example/en/s/login?next=/legal/terms", false],
  ["http://site.example/legal/terms", false],
  ["https://elsewhere.example/legal/terms", false],
  ["about:blank", false],
])("a guest who reads the terms may open %s: %s", (address, expected) => {
  expect(isLegalPage(address)).toBe(expected);
});
