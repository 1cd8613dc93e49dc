const EU_AND_UK =
  "AT BE BG CY CZ DE DK EE EL ES FI FR GR HR HU IE IT LT LU LV MT NL PL PT RO SE SI SK " +
  "AX GF GP MF MQ RE YT GB UK GG GI IM JE";

export function isInEUTimezone() {
  return Intl.DateTimeFormat().resolvedOptions().timeZone.includes("Europe");
}

/** Whether the law asks for this visitor's consent, as far as a browser can tell. */
export function isConsentRequired() {
  const language = globalThis.navigator?.languages?.[0] ?? "";
  const region = (language.split("-")[1] ?? language).toUpperCase();
  return isInEUTimezone() || EU_AND_UK.split(" ").includes(region);
}
