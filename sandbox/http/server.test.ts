import { WebSocket } from "ws";

import { startSandbox, type Sandbox } from "../testing";

const DEMO = "demo@tarvik.example";

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await startSandbox();
});
afterAll(() => sandbox.stop());
beforeEach(() => sandbox.control({ reset: true, confirmAfterMs: 0 }));

type Login = { accessToken: string; refreshToken: string; expiry: number };

/** Returns the result of the operation, or throws the message of its error. */
async function ask(
  name: string,
  document: string,
  variables: object = {},
  headers: Record<string, string> = {},
) {
  const response = await fetch(`${sandbox.url}/?operationName=${name}`, {
    method: "POST",
    headers: { "content-type": "application/json", ...headers },
    body: JSON.stringify({ query: document, variables, operationName: name }),
  });
  const { data, errors } = await response.json();
  if (errors) throw new Error(errors[0].message);
  return Object.values(data)[0] as any;
}

const bearer = ({ accessToken }: Login) => ({ authorization: `Bearer ${accessToken}` });

async function signIn(): Promise<Login> {
  const input = { email: DEMO };
  await ask(
    "AuthenticateWithEmail",
    `mutation AuthenticateWithEmail($input: AuthenticateWithEmailInput!) {
      authenticateWithEmail(input: $input) { status }
    }`,
    { input },
  );
  const [message] = await sandbox.outbox();
  const { data } = await ask(
    "VerifyEmailCode",
    `mutation VerifyEmailCode($input: VerifyEmailCodeInput!) {
      verifyEmailCode(input: $input) { data { accessToken refreshToken expiry } }
    }`,
    { input: { ...input, verificationCode: message?.code } },
  );
  return data;
}

const refresh = async ({ refreshToken, ...login }: Login): Promise<Login> => {
  const { data } = await ask(
    "RefreshToken",
    `mutation RefreshToken($input: RefreshTokenInput!) {
      refreshToken(input: $input) { data { accessToken refreshToken expiry } }
    }`,
    { input: { refreshToken } },
    bearer({ refreshToken, ...login }),
  );
  return data;
};

const profile = (login: Login) =>
  ask("GetUserProfile", "query GetUserProfile { user { email } }", {}, bearer(login));

const rating = (headers?: Record<string, string>) =>
  ask("GetRating", "query GetRating { aggregateRating { count } }", {}, headers);

it("signs in with the code from the outbox, and refreshes once for each refresh token", async () => {
  const first = await signIn();
  expect(await profile(first)).toEqual({ email: DEMO });

  await sandbox.control({ expireTokens: true });
  await expect(profile(first)).rejects.toThrow("unauthorized");
  await expect(rating(bearer(first))).rejects.toThrow("unauthorized");
  expect(await rating()).toEqual({ count: expect.any(Number) });

  const second = await refresh(first);
  expect(await profile(second)).toEqual({ email: DEMO });
  // The first token still works, as if the reply had got lost. Once its successor is used, it
  // doesn't.
  await refresh(first);
  const third = await refresh(second);
  await expect(refresh(first)).rejects.toThrow("invalid_refresh_token");
  await sandbox.control({ advanceMinutes: 2 });
  await expect(refresh(second)).rejects.toThrow("invalid_refresh_token");

  await sandbox.control({ revokeRefreshTokens: true });
  await expect(refresh(third)).rejects.toThrow("invalid_refresh_token");
});

it("takes a tip once when the browser repeats its request after a broken connection", async () => {
  const { id } = await (await fetch(`${sandbox.url}/samples/to-review.json`)).json();
  const [mail] = await sandbox.outbox();
  const token = new URL(mail?.link ?? "").searchParams.get("token");
  const tip = () =>
    ask(
      "TipReservation",
      "mutation TipReservation($input: TipReservationInput!) { tipReservation(input: $input) { status } }",
      { input: { reservationId: id, amount: 300, token } },
    );
  const charges = async () =>
    (await sandbox.ledger()).filter(({ purpose }) => purpose === "tip").length;

  await sandbox.control({ mishap: { operation: "TipReservation", action: "lose" } });
  await expect(tip()).rejects.toThrow("fetch failed");
  expect(await tip()).toEqual({ status: "success" });
  expect(await charges()).toBe(1);
  await new Promise((resolve) => setTimeout(resolve, 600));
  expect(await tip()).toEqual({ status: "already_tipped" });
  expect(await charges()).toBe(1);
});

it("deletes an uploaded picture after a day, unless a booking has it", async () => {
  const upload = async () => {
    const form = new FormData();
    form.append("file", new File(["bags"], "bags.webp", { type: "image/webp" }));
    const response = await fetch(`${sandbox.url}/upload/`, { method: "POST", body: form });
    return (await response.json()).file as string;
  };
  const [saved, forgotten] = [await upload(), await upload()];
  const { id, nonce } = await sandbox.addSample("drop-off");
  const save = (externalId: string) =>
    ask(
      "SaveBagPicture",
      "mutation SaveBagPicture($input: SaveBagPictureInput!) { saveBagPicture(input: $input) { status } }",
      { input: { reservationId: id, externalId } },
      { "x-tarvik-reservation-nonces": JSON.stringify({ [id]: nonce }) },
    );
  await save(saved);
  await sandbox.control({ advanceMinutes: 24 * 60 + 1 });
  const statusOf = async (file: string) => (await fetch(`${sandbox.url}/pictures/${file}/`)).status;
  expect([await statusOf(saved), await statusOf(forgotten)]).toEqual([200, 404]);
  await expect(save(forgotten)).rejects.toThrow("file_not_found");
});

it("refuses a forged token", async () => {
  const login = await signIn();
  const [head, , signature] = login.accessToken.split(".");
  const claims = { use: "access", sub: '{"id":"user_demo"}', gen: 0, exp: 9_999_999_999 };
  const forged = [head, Buffer.from(JSON.stringify(claims)).toString("base64url"), signature];
  await expect(profile({ ...login, accessToken: forged.join(".") })).rejects.toThrow(
    "unauthorized",
  );
});

it("makes requests fail as a test has asked", async () => {
  await sandbox.control({
    mishap: { operation: "GetRating", action: "error", code: "odd", skip: 1 },
  });
  await rating();
  await expect(rating()).rejects.toThrow("odd");
  await rating();

  await sandbox.control({ mishap: { operation: "GetRating", action: "drop" } });
  await expect(rating()).rejects.toThrow("fetch failed");
  await expect(sandbox.control({ keepProcesing: true } as object)).rejects.toThrow("no switch");
});

it("carries out an operation whose reply is lost", async () => {
  const register = () =>
    ask(
      "RegisterUser",
      `mutation RegisterUser($input: RegisterUserInput!) {
        registerUser(input: $input) { data { expiry } }
      }`,
      { input: { email: "lost@example.com" } },
    );
  await sandbox.control({ mishap: { operation: "RegisterUser", action: "lose" } });
  await expect(register()).rejects.toThrow("fetch failed");
  await expect(register()).rejects.toThrow("email has already been taken");
});

it("answers a browser's preflight for the app's headers", async () => {
  const asked = "authorization,content-type,x-tarvik-reservation-nonces";
  const response = await fetch(sandbox.url, {
    method: "OPTIONS",
    headers: { "access-control-request-headers": asked },
  });
  expect(response.ok).toBe(true);
  expect(response.headers.get("access-control-allow-headers")).toBe(asked);
});

it("lists a confirmed card in the profile, and tells a booking's listeners of a change", async () => {
  const login = await signIn();
  const { clientSecret } = await ask(
    "GeneratePaymentMethodSetupIntent",
    `mutation GeneratePaymentMethodSetupIntent {
      generatePaymentMethodSetupIntent { clientSecret }
    }`,
    {},
    bearer(login),
  );
  const setup = await fetch(`${sandbox.url}/card-service/confirm-setup`, {
    method: "POST",
    body: JSON.stringify({ clientSecret, card: { number: "5555555555554444" } }),
  });
  expect(await setup.json()).toEqual({ status: "succeeded" });
  const { billingInformation } = await ask(
    "GetUserProfile",
    `query GetUserProfile {
      user { billingInformation { paymentSources { edges { node { last4 } } } } }
    }`,
    {},
    bearer(login),
  );
  expect(billingInformation.paymentSources.edges).toContainEqual({ node: { last4: "4444" } });

  const { reservations } = await sandbox.control({});
  const coming = reservations.find(
    ({ status, checkedInAt }) => status === "CONFIRMED" && !checkedInAt,
  );
  const channel = `luggage_storage.reservation-${coming?.id}`;
  const socket = new WebSocket(`${sandbox.url.replace("http", "ws")}/app/key?protocol=7`);
  const events: string[] = [];
  let change: Promise<unknown> | undefined;
  const told = new Promise<void>((resolve) => {
    socket.on("message", (raw) => {
      const { event } = JSON.parse(String(raw));
      events.push(event);
      if (event === "pusher:connection_established")
        socket.send(JSON.stringify({ event: "pusher:subscribe", data: { channel } }));
      if (event === "pusher_internal:subscription_succeeded")
        change = sandbox.control({ checkIn: coming?.id });
      if (event === "luggage_storage.reservation.updated") resolve();
    });
  });
  await told;
  await change;
  socket.close();
  expect(events).toHaveLength(3);
});
