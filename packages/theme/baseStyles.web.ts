// The keyboard's focus ring, seen on any colour and above its neighbours, and the page's own
// background and text behaviour.
const css = `
:focus-visible { outline: 2px solid #454CED; outline-offset: 2px; border-radius: 4px;
  box-shadow: 0 0 0 2px #fff; }
:is([role="button"], [role="radio"], [role="tab"]):focus-visible { z-index: 1; }
input:focus-visible, textarea:focus-visible { outline: none; box-shadow: none; }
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
