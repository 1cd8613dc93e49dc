import { spawn } from "node:child_process";
import { request } from "node:http";
import { join } from "node:path";

import type { ControlRequest, ControlState } from "./http/control";
import type { SampleName } from "./server/sampleBookings";
import type { CreditsTransaction, LedgerEntry, Message, Received } from "./server/types";

export interface Sample {
  id: string;
  nonce: string;
  /** Opens the booking as the guest who made it, in the app or the site at any address. */
  path: string;
}

export type Sandbox = {
  url: string;
  /** The switches of `/control`. */
  control: (request: ControlRequest) => Promise<ControlState>;
  /** What was sent, newest first. */
  outbox: () => Promise<Message[]>;
  /** Money that moved, oldest first. */
  ledger: () => Promise<LedgerEntry[]>;
  /** Credits that came and went, by account. */
  credits: () => Promise<(CreditsTransaction & { email: string | null })[]>;
  /** What customers have sent to the team, oldest first. */
  received: () => Promise<Received[]>;
  /** Makes a new sample booking, for the account with this email or else for a guest. */
  addSample: (name: SampleName, email?: string) => Promise<Sample>;
  /** A customer's agreement in PayPal: its nonce pays once. */
  approvePaypal: () => Promise<string>;
  stop: () => Promise<void>;
};

/** A sandbox of its own for a test file, in a process of its own on a free port. */
export async function startSandbox(
  options: {
    seed?: number;
    stores?: number;
    appUrl?: string;
    /** "yyyy-MM-dd", where holidays and special hours shouldn't follow the calendar. */
    today?: string;
  } = {},
): Promise<Sandbox> {
  const root = join(__dirname, "..");
  const child = spawn(process.execPath, ["--import", "tsx", "sandbox/main.ts"], {
    cwd: root,
    env: {
      ...process.env,
      PORT: "0",
      SEED: String(options.seed ?? 1),
      STORES: options.stores ? String(options.stores) : "",
      TODAY: options.today ?? "",
      ...(options.appUrl ? { APP_URL: options.appUrl } : {}),
    },
    stdio: ["ignore", "pipe", "pipe", "ipc"],
  });
  const ended = new Promise<void>((resolve) => child.once("exit", () => resolve()));
  const url = await new Promise<string>((resolve, reject) => {
    let output = "";
    const read = (data: Buffer) => {
      output += String(data);
      const ready = /Sandbox ready on (\S+)/.exec(output)?.[1];
      if (ready) resolve(ready);
    };
    child.stdout?.on("data", read);
    child.stderr?.on("data", read);
    child.once("exit", () => reject(new Error(`The sandbox did not start:\n${output}`)));
  });
  const get = async <T>(path: string) => (await call("GET", `${url}${path}`)) as T;
  return {
    url,
    control: async (changes) =>
      (await call("POST", `${url}/control`, JSON.stringify(changes))) as ControlState,
    outbox: () => get<Message[]>("/outbox.json"),
    ledger: () => get<LedgerEntry[]>("/ledger.json"),
    credits: () => get("/credits.json"),
    received: () => get("/received.json"),
    async addSample(name, email = "") {
      const { id, nonce, link } = await get<Omit<Sample, "path"> & { link: string }>(
        `/samples/${name}.json?email=${encodeURIComponent(email)}`,
      );
      const { pathname, search } = new URL(link);
      return { id, nonce, path: pathname + search };
    },
    async approvePaypal() {
      const reply = await call("POST", `${url}/card-service/approve-paypal`, "{}");
      return (reply as { nonce: string }).nonce;
    },
    stop: () => {
      child.kill();
      return ended;
    },
  };
}

/** Not `fetch`: tests of the app may have replaced it. */
function call(method: string, url: string, body?: string): Promise<unknown> {
  return new Promise((resolve, reject) => {
    const call = request(url, { method, agent: false }, (response) => {
      let text = "";
      response.setEncoding("utf8");
      response.on("data", (part: string) => (text += part));
      response.on("end", () => {
        if (response.statusCode === 200) resolve(JSON.parse(text));
        else reject(new Error(`${method} ${url}: ${text}`));
      });
    });
    call.on("error", reject);
    call.end(body);
  });
}
