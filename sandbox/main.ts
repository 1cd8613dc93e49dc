import { startServer } from "./http/server";

startServer({
  port: Number(process.env.PORT ?? 4000),
  seed: Number(process.env.SEED || 1),
  storeCount: Number(process.env.STORES) || undefined,
  appUrl: process.env.APP_URL || undefined,
  today: process.env.TODAY || undefined,
})
  .then(({ url }) => console.log(`Sandbox ready on ${url}`))
  .catch((error: unknown) => {
    console.error(error);
    process.exitCode = 1;
  });

// If another process started the sandbox as its helper, the sandbox ends with that process.
process.on("disconnect", () => process.exit());
