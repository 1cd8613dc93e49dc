// Browsers know all that the translators need.
export {};
