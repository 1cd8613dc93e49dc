import { startServer } from "./http/server";

const { PORT, SEED, STORES, APP_URL } = process.env;

startServer({
  port: Number(PORT ?? 4000),
  seed: Number(SEED ?? 1),
  storeCount: STORES ? Number(STORES) : undefined,
  appUrl: APP_URL,
})
  .then(({ url }) => console.log(`Sandbox ready on ${url}`))
  .catch((error: unknown) => {
    console.error(error);
    process.exitCode = 1;
  });

// Whoever started it as a helper and is gone needs it no more.
process.on("disconnect", () => process.exit());
