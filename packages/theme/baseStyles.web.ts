// The keyboard's focus ring, and the page's own background and text behaviour.
const css = `
:focus-visible { outline: 2px solid #454CED; outline-offset: 2px; }
input:focus-visible, textarea:focus-visible { outline: none; }
[role="button"], [role="link"], [role="tab"], [role="radio"], [role="checkbox"] {
  transition: background-color 120ms ease-out, border-color 120ms ease-out; }
html { -webkit-text-size-adjust: 100%; }
body { -webkit-font-smoothing: antialiased; -moz-osx-font-smoothing: grayscale;
  -webkit-tap-highlight-color: transparent; overscroll-behavior-y: none; }
`;

const ID = "tarvik-base-styles";

if (typeof document !== "undefined" && !document.getElementById(ID)) {
  const style = document.createElement("style");
  style.id = ID;
  style.textContent = css;
  document.head.append(style);
}

export {};
