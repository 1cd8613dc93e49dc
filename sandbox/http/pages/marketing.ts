import { page } from "./layout";

/** Where the app's links to the marketing site lead. */
export const marketingPage = () =>
  page(
    null,
    "Marketing site",
    `<h1>This is where the marketing site begins</h1>
<p class="lead">Legal texts and other products live there. The sandbox has none of them.</p>`,
  );
