export function splitFullName(text: string) {
  const fullName = text.trim().replace(/ +/g, " ");
  const [firstName = "", ...rest] = fullName.split(" ");
  return { firstName, lastName: rest.join(" "), fullName };
}
