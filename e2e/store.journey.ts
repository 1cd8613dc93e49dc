import { askSandbox } from "./askSandbox";
import { button } from "./button";
import { findOpenStores } from "./checkoutPage";
import { shiftClock, startDay } from "./clock";
import { expect, test } from "./fixtures";
import { hideTime } from "./hideTime";

const HOUR_MS = 60 * 60_000;

test.use({
  permissions: ["clipboard-read", "clipboard-write"],
});

test("a store is kept as a favourite, sent to a friend, and forgotten in another tab", async ({
  page,
  context,
}) => {
  await page.goto("/en/s/location/london-001");
  const name = page.getByRole("heading", { level: 1 });
  await expect(name).toContainText("Storage Spot");
  const title = (await name.textContent())!;
  await button(page, "Add to favorite stores").click();

  await page.reload();
  await expect(button(page, "Remove from favorite stores")).toBeVisible();
  await expect(button(page, "Book this store")).toBeVisible();

  await test.step("the copied link leads a friend to the store", async () => {
    await button(page, "Share").click();
    await expect(page.getByText("Copied to clipboard")).toBeVisible();
    const link = await page.evaluate(() => navigator.clipboard.readText());
    const friend = await context.newPage();
    await friend.goto(link);
    await expect(friend).toHaveURL(/\/en\/s\/location\/london-001/);
    await expect(friend.getByRole("heading", { level: 1 })).toHaveText(title);
    await friend.close();
  });

  await test.step("both tabs hold the same favourites", async () => {
    const other = await context.newPage();
    await other.goto("/en/s/location/london-002");
    await button(other, "Add to favorite stores").click();
    await page.goto("/en/s/settings/favorites");
    await expect(page.getByTestId(/^store-/)).toHaveCount(2);

    await other.goto("/en/s/settings/favorites");
    const card = other.getByTestId("store-london-001");
    await expect(card).toBeVisible();
    await button(other, "Remove favorite store").first().click();
    await expect(page.getByTestId(/^store-/)).toHaveCount(1);
    await button(page, "Remove favorite store").click();
    await expect(page.getByText("Your favorite drop off spots will show up here")).toBeVisible();
    await expect(other.getByTestId(/^store-/)).toHaveCount(0);
  });
});

test("the store offered in place of a full one can be booked", async ({ page, sandbox }) => {
  const around = "coordinates: { latitude: 51.51, longitude: -0.1 }, first: 40";
  const { stores } = await askSandbox(
    sandbox,
    `{ stores(${around}) { edges { node { id displayStatus } } } }`,
  );
  const { node } = stores.edges.find(
    (edge: { node: { displayStatus: string } }) => edge.node.displayStatus === "OUT_OF_CAPACITY",
  );
  await page.goto(`/en/s/location/${node.id}`);
  await expect(page.getByText("This location is out of capacity")).toBeVisible();
  const other = button(page, /Storage Spot.*Open now.*Book this store/s);
  await other.first().click();
  await expect(page).not.toHaveURL(new RegExp(node.id));
  await button(page, "Book this store").last().click();
  await expect(page).toHaveURL(/\/book/);
  await expect(page.getByText("Price details")).toBeVisible();
});

for (const isTold of [true, false]) {
  test(`a phone three hours late books times that are ahead, ${isTold ? "" : "not "}told the time`, async ({
    page,
    sandbox,
  }) => {
    if (!isTold) await hideTime(page, sandbox);
    const [store] = await findOpenStores(sandbox);
    await page.addInitScript(shiftClock, -3 * HOUR_MS);
    await page.goto(`/en/s/location/${store}`);
    await button(page, "Book this store").click();
    await expect(page.getByTestId("edit-dates")).toContainText("10:30 AM");
    await expect(page.getByRole("radio", { name: "Credit card" })).toBeVisible();
  });
}

test("a phone that is a day ahead, and not told the time, books today, not tomorrow", async ({
  page,
  sandbox,
}) => {
  await hideTime(page, sandbox);
  const [store] = await findOpenStores(sandbox);
  await page.addInitScript(shiftClock, 24 * HOUR_MS);
  const isAboutToday = page.waitForRequest(
    (request) =>
      request.url().includes("GeneratePriceQuote") &&
      request.postDataJSON().variables.checkInDateNaive === `${startDay}T10:30:00`,
  );
  await page.goto(`/en/s/location/${store}/book`);
  await isAboutToday;
  await expect(page.getByTestId("edit-dates")).toContainText("Today, 10:30 AM");
});

test("if somebody reads a stay in the evening and books the next morning, the page names the new one", async ({
  page,
  sandbox,
}) => {
  const [store] = await findOpenStores(sandbox);
  await page.goto(`/en/s/location/${store}`);
  const book = button(page, "Book this store");
  await expect(book).toBeVisible();
  const wait = async (hours: number) => {
    await sandbox.control({ advanceMinutes: hours * 60 });
    await page.evaluate(shiftClock, hours * HOUR_MS);
    await page.evaluate(() => document.dispatchEvent(new Event("visibilitychange")));
  };
  const note = page.getByText(/^Your drop-off time has passed/);

  await wait(2);
  await book.click();
  await expect(page.getByTestId("edit-dates")).toContainText("5:00 PM");
  await expect(page.getByRole("radio", { name: "Credit card" })).toBeVisible();
  await expect(note).toBeHidden();
  await page.goBack();
  await expect(book).toBeVisible();
  await wait(21);
  await book.click();
  await expect(note).toBeVisible();
});

test("a link to a store that is gone says so, and leads to others", async ({ page }) => {
  await page.goto("/en/s/location/gone?bags=3");
  await expect(page.getByText("This location is no longer a Tarvik partner")).toBeVisible();
  await expect(page.getByTestId(/^store-\w+-\d+$/).first()).toBeVisible();
  await expect(page).toHaveURL(/\/s\?.*bags=3/);
});

test("a store that has gone since the search says so, and the list stays", async ({
  page,
  sandbox,
}) => {
  await page.goto("/en/s");
  const store = page.getByTestId(/^store-\w+-\d+$/).first();
  await store.waitFor();
  const refusal = { action: "error", code: "store_not_found", times: 99 } as const;
  await sandbox.control({ mishap: { operation: "GetStorageSpot", ...refusal } });
  await store.click();
  await expect(page.getByText("This location is no longer a Tarvik partner")).toBeVisible();
  await expect(page.getByRole("dialog")).toHaveCount(0);
  await expect(store).toBeVisible();
});
