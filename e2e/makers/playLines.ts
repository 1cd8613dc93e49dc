import type { Page } from "@playwright/test";
import { WebSocket } from "ws";

import type { Sandbox } from "../../sandbox/testing";

/** Leads connections to the chat's and the realtime service's servers to the sandbox. */
export async function playLines(page: Page, sandbox: Sandbox) {
  await page.routeWebSocket(/^wss:\/\/ws-[\w-]+\.(sendbird|pusher)\.com\//, (line) => {
    const { pathname, search } = new URL(line.url());
    const server = new WebSocket(
      sandbox.url.replace(/^http/, "ws") + pathname + search,
      line.protocols(),
    );
    const early: (string | Buffer)[] = [];
    line.onMessage((message) => {
      if (server.readyState === WebSocket.CONNECTING) early.push(message);
      else server.send(message);
    });
    server.on("open", () => early.forEach((message) => server.send(message)));
    server.on("message", (message) => line.send(String(message)));
    server.on("close", () => void line.close());
    server.on("error", () => void line.close());
    line.onClose(() => server.close());
  });
  await page.route("https://api-chat-app.sendbird.com/**", async (route) => {
    const { pathname, search } = new URL(route.request().url());
    await route.fulfill({ response: await route.fetch({ url: sandbox.url + pathname + search }) });
  });
}
