import type { InputProps } from "./Input";

/** What makes a text field good for typing an e-mail address. */
export const emailInputProps = {
  autoCapitalize: "none",
  autoComplete: "email",
  autoCorrect: false,
  clearButtonMode: "while-editing",
  inputMode: "email",
  keyboardType: "email-address",
  placeholder: "name@example.com",
  returnKeyType: "done",
  textContentType: "emailAddress",
} satisfies InputProps;
