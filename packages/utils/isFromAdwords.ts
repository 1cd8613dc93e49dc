/** Whether an advertisement led to the browser's page. */
export function isFromAdwords() {
  const query = new URLSearchParams(globalThis.location?.search);
  return ["utmsource", "utm_source", "hsanet", "hsa_net"].some((name) =>
    query.getAll(name).includes("adwords"),
  );
}
