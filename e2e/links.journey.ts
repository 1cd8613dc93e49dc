import type { Page } from "@playwright/test";

import type { Sandbox } from "../sandbox/testing";
import { askSandbox, type Session, signInElsewhere } from "./askSandbox";
import { expect, test } from "./fixtures";

const VICTIM = "demo@tarvik.example";
const EVE = "eve@example.com";
const EVES_PHONE = "+447400123456";
const LATER = "4000000000";

const encode = (claims: object) => Buffer.from(JSON.stringify(claims)).toString("base64url");

/** Eve sends harmful links. She can put the tokens and codes of her own account into them. */
async function prepareEve(sandbox: Sandbox) {
  await askSandbox(
    sandbox,
    `mutation { registerUser(input: { email: "${EVE}", phone: "${EVES_PHONE}" }) { data { expiry } } }`,
  );
  const token = await signInElsewhere(sandbox, EVE);
  await askSandbox(
    sandbox,
    `mutation { authenticateWithEmail(input: { email: "${EVE}" }) { status } }`,
  );
  const [mail] = await sandbox.outbox();
  await askSandbox(
    sandbox,
    `mutation { authenticateWithPhone(input: { phone: "${EVES_PHONE}" }) { status } }`,
  );
  const [message] = await sandbox.outbox();
  return { ...token, emailCode: mail?.code ?? "", phoneCode: message?.code ?? "" };
}

type Eve = Awaited<ReturnType<typeof prepareEve>>;

const tokens = ({ accessToken, refreshToken, expiry }: Eve) =>
  String(new URLSearchParams({ accessToken, refreshToken, expiry: String(expiry) }));
const inTheNameOf = (email: string) => `e.${encode({ sub: JSON.stringify({ email }) })}.s`;
const evil = encodeURIComponent("//evil.example/");
const script = encodeURIComponent("<img src=x onerror=alert(1)><script>alert(2)</script>");

const links: Record<string, (eve: Eve) => string> = {
  "somebody's tokens": (eve) => `/s/login?${tokens(eve)}`,
  "tokens for a page behind the sign-in": (eve) => `/s/settings/edit-profile?${tokens(eve)}`,
  "tokens for the bookings": (eve) => `/en/s/reservations?${tokens(eve)}`,
  "tokens for the search": (eve) => `/?${tokens(eve)}`,
  "tokens that name the reader": ({ refreshToken }) =>
    `/s/login?accessToken=${inTheNameOf(VICTIM)}&refreshToken=${refreshToken}&expiry=${LATER}`,
  "a worthless token": () => `/s/login?accessToken=${inTheNameOf(VICTIM)}&expiry=${LATER}`,
  "two tokens": (eve) => `/s/login?${tokens(eve)}&accessToken=abc`,
  "a code by mail": ({ emailCode }) => `/s/login?email=${EVE}&verification_code=${emailCode}`,
  "a code by text message": ({ phoneCode }) =>
    `/s/login?phone=${encodeURIComponent(EVES_PHONE)}&verification_code=${phoneCode}`,
  "a code for a page behind the sign-in": ({ emailCode }) =>
    `/en/s/settings/credits?email=${EVE}&verification_code=${emailCode}`,
  "a code that was sent to somebody": () => `/s/login?codeSentTo=${EVE}&returnRoute=${evil}`,
  "a way back to another host": () => `/s/login?returnRoute=${evil}`,
  "a way back to a script": () => `/s/login?returnRoute=javascript:alert(1)`,
  "another host for a path": () => `/en//evil.example`,
  "another host, encoded": () => `/%2F%2Fevil.example/s/login`,
  "a script for a language": () => `/${script}/s`,
  "scripts for texts": () => `/s/settings/referral?friend=${script}&query=${script}`,
  "a nonce that no header carries": () => `/s/confirmation/R1?reservationNonce=%E6%BC%A2`,
  "an endless nonce": () => `/s/confirmation/R1?reservationNonce=${"x".repeat(6000)}`,
  "an id that no header carries": () => `/s?_aid=%E6%BC%A2%0Ax`,
  "members of every object": () => `/s/confirmation/__proto__?constructor=1&__proto__[a]=1`,
  "a kiosk": () => `/en/kiosk/home?storeId=1`,
  "the device's storage": () => `/s/settings/developer`,
};

/** A link may cause these requests: they send a code, or ask whose tokens the link brings. */
const HARMLESS = ["RefreshToken", "AuthenticateWithEmail", "AuthenticateWithPhone"];

const readToken = (page: Page) =>
  page.evaluate(() => {
    const entry = localStorage.getItem("AUTH_TOKEN_KEY");
    return entry ? (JSON.parse(JSON.parse(entry).value) as Session) : undefined;
  });

const readProfile = (sandbox: Sandbox, token: Session) =>
  askSandbox(sandbox, "{ user { id email phone firstName lastName locale } }", token.accessToken);

for (const [name, makeLink] of Object.entries(links)) {
  test(`a link with ${name} does nothing unasked`, async ({ page, sandbox, baseURL }) => {
    const changes: string[] = [];
    page.on("request", (request) => {
      const operation = new URL(request.url()).searchParams.get("operationName") ?? "";
      const isChange = request.postData()?.includes('"query":"mutation');
      if (isChange && !HARMLESS.includes(operation)) changes.push(operation);
    });
    const scripts: string[] = [];
    page.on("dialog", (dialog) => {
      scripts.push(dialog.message());
      void dialog.dismiss();
    });
    const addresses: string[] = [];
    page.on("framenavigated", (frame) => addresses.push(frame.url()));
    page.on("popup", (popup) => addresses.push(popup.url()));

    const eve = await prepareEve(sandbox);
    const mine = await signInElsewhere(sandbox, VICTIM);
    const before = await readProfile(sandbox, mine);

    await page.route("**/blank", (route) => route.fulfill({ contentType: "text/html", body: "" }));
    for (const session of [undefined, mine]) {
      await page.goto("/blank");
      await page.evaluate((token) => {
        localStorage.clear();
        const entry = JSON.stringify({ value: JSON.stringify(token) });
        if (token) localStorage.setItem("AUTH_TOKEN_KEY", entry);
      }, session);

      await page.goto(makeLink(eve));
      await page.waitForLoadState("networkidle");
      await expect(page.locator("#root")).not.toBeEmpty();

      expect(await readToken(page)).toEqual(session);
      const text = await page.locator("body").innerText();
      for (const secret of [mine, eve].flatMap((token) => [
        token.accessToken,
        token.refreshToken,
      ])) {
        expect(text).not.toContain(secret);
      }
      if (!session) expect(text, "nobody is taken for the reader").not.toContain(VICTIM);
      expect(text, "no crash").not.toContain("Error code");
    }

    expect(changes).toEqual([]);
    expect(scripts).toEqual([]);
    expect(new Set(addresses.map((address) => new URL(address).origin))).toEqual(
      new Set([baseURL]),
    );
    expect(await readProfile(sandbox, mine)).toEqual(before);
  });
}
