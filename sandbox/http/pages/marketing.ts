import { page } from "./layout";

/** The app's links to the marketing site lead to this page. */
export const marketingPage = () =>
  page(
    null,
    "Marketing site",
    `<h1>This is where the marketing site begins</h1>
<p class="lead">Legal texts and other products live there. The sandbox has none of them.</p>`,
  );
