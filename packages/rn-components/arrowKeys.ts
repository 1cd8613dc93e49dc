/** Only browsers need help with the arrow keys. */
export {};
