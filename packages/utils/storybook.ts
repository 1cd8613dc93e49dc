let isCatalogue = false;

/** Only the component gallery sets it. */
export function setIsInStorybook(flag: boolean) {
  isCatalogue = flag;
}

export function isInStorybook() {
  return isCatalogue;
}
