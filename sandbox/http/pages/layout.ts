/**
 * Gives the sandbox's pages their common frame: one stylesheet, a navigation bar and the document
 * around the main part. Other pages build their content as a string of HTML, run text through
 * escape where needed and hand the result to page. They share the class names defined here, such
 * as card, row, entry and soft, so renaming one means changing those pages too.
 */
const STYLE = `
:root { color-scheme: light; --ink: #272730; --soft: #60606e; --line: #dfdfe5; --accent: #454ced; }
* { box-sizing: border-box; }
body { margin: 0; background: #f7f8fc; color: var(--ink);
  font: 16px/1.5 system-ui, -apple-system, "Segoe UI", Roboto, "Noto Sans", sans-serif; }
header { background: #fff; border-bottom: 1px solid var(--line); }
header nav { display: flex; gap: 20px; align-items: center; height: 56px; overflow-x: auto; }
header a { color: var(--soft); text-decoration: none; line-height: 56px; }
header a.here { color: var(--ink); box-shadow: inset 0 -2px var(--accent); }
header b { margin-right: auto; }
nav, main { max-width: 680px; margin: 0 auto; padding: 0 20px; }
main { padding-top: 32px; padding-bottom: 64px; }
h1 { font-size: 28px; line-height: 1.2; margin: 0 0 12px; letter-spacing: -0.01em; }
h2 { font-size: 18px; line-height: 1.3; margin: 0 0 4px; }
p { margin: 0; }
.lead, .soft { color: var(--soft); }
.lead { margin-bottom: 28px; }
.soft { font-size: 14px; }
.card { background: #fff; border: 1px solid var(--line); border-radius: 12px; padding: 20px;
  margin-top: 16px; }
a { color: var(--accent); }
a:focus-visible, button:focus-visible, input:focus-visible, select:focus-visible {
  outline: 2px solid var(--accent); outline-offset: 2px; }
button, .button { display: inline-block; min-height: 44px; padding: 9px 16px; font: inherit;
  color: var(--ink); background: #fff; border: 1px solid #d0d0d9; border-radius: 8px;
  cursor: pointer; text-decoration: none; }
.entry button, .entry .button { flex: none; }
button:hover, .button:hover { border-color: #8e8f9e; }
.button.main { background: var(--accent); border-color: var(--accent); color: #fff; }
input, select { min-height: 44px; padding: 9px 12px; font: inherit; color: inherit;
  background: #fff; border: 1px solid #d0d0d9; border-radius: 8px; max-width: 100%; }
.row { display: flex; flex-wrap: wrap; gap: 8px; align-items: center; margin-top: 16px; }
.entry { display: flex; gap: 12px; align-items: center; justify-content: space-between;
  padding: 14px 0; border-top: 1px solid #f0f0f5; }
.entry:first-child { border-top: 0; }
.entry > div { min-width: 0; overflow-wrap: anywhere; }
dl { display: grid; grid-template-columns: max-content 1fr; gap: 6px 20px; margin: 14px 0 0; }
dt { font-variant-numeric: tabular-nums; font-weight: 600; }
dd { margin: 0; color: var(--soft); }
label.switch { display: flex; gap: 12px; align-items: center; min-height: 44px; cursor: pointer; }
label.switch input { width: 20px; min-height: 20px; margin: 0; accent-color: var(--accent); }
`;

/**
 * Replaces each character by its numeric reference, so a double quote becomes &#34; and an
 * ampersand &#38;. All are handled in one pass, so the ampersand of a new reference is not
 * replaced again. Apostrophes stay, so an attribute that holds escaped text needs double quotes
 * around it.
 */
export const escape = (text: string): string =>
  text.replace(/[&<>"]/g, (character) => `&#${character.charCodeAt(0)};`);

/**
 * The literal types let page accept only these paths, so a new entry here is both a link and a
 * permitted argument.
 */
const PAGES = [
  ["/", "About"],
  ["/outbox", "Outbox"],
  ["/control", "Control"],
] as const;

/**
 * Null is for pages that are not in the navigation, such as the counter and the chats, and leaves
 * every link unmarked. The main part is inserted as finished HTML, so escaping has to happen
 * before this call.
 */
export function page(path: (typeof PAGES)[number][0] | null, title: string, main: string): string {
  const links = PAGES.map(([href, name]) =>
    href === path
      ? `<a class="here" aria-current="page" href="${href}">${name}</a>`
      : `<a href="${href}">${name}</a>`,
  );
  // The styles are inlined, so no second request is needed for them. The empty data icon keeps
  // browsers from asking for /favicon.ico.
  return `<!doctype html>
<html lang="en">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title} · Tarvik sandbox</title>
<link rel="icon" href="data:,">
<style>${STYLE}</style>
</head>
<body>
<header><nav aria-label="Pages"><b>Sandbox</b>${links.join("")}</nav></header>
<main>${main}</main>
</body>
</html>`;
}
