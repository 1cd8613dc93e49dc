import { page } from "./layout";

export const outboxPage = (): string =>
  page(
    "/outbox",
    "Outbox",
    `<h1>Outbox</h1>
<p class="lead">What the back end “sent”, newest first. New messages appear by themselves.</p>
<section id="messages" class="card" aria-live="polite"></section>
<style>
#messages { padding-top: 6px; padding-bottom: 6px; }
.code { font-size: 28px; line-height: 1.2; letter-spacing: 0.12em; font-weight: 600;
  font-variant-numeric: tabular-nums; }
.stars a { font-size: 30px; padding: 4px; text-decoration: none; }
</style>
<script>
const box = document.getElementById("messages");
const add = (parent, tag, className, text) => {
  const node = parent.appendChild(document.createElement(tag));
  node.className = className;
  if (text) node.textContent = text;
  return node;
};
let shown = "";
async function show() {
  const text = await fetch("/outbox.json").then((reply) => reply.text()).catch(() => shown);
  if (text !== shown) {
    shown = text;
    const messages = JSON.parse(text);
    box.replaceChildren();
    if (!messages.length) add(box, "p", "entry soft", "Nothing yet. Sign in or book, then look here.");
    for (const { to, kind, code, text, link, at } of messages) {
      const entry = add(box, "div", "entry", "");
      const body = add(entry, "div", "", "");
      if (code) add(body, "p", "code", code);
      else add(body, "p", "", text);
      const time = new Date(at).toLocaleString([], { dateStyle: "medium", timeStyle: "short" });
      add(body, "p", "soft", to + " · " + time);
      if (kind === "review") {
        const stars = add(body, "p", "stars", "");
        for (let rating = 1; rating <= 5; rating++) {
          const star = add(stars, "a", "", "★");
          star.href = link.replace("rating=5", "rating=" + rating);
          star.setAttribute("aria-label", rating + " / 5");
        }
      } else if (link) add(entry, "a", "button", "Open").href = link;
    }
  }
  setTimeout(show, 1500);
}
show();
</script>`,
  );
