let tell = () => {};

/**
 * Resolves when the search's map stands in this browser. What nobody waits for can load then. In the
 * Android app it never does: all code is there already.
 */
export const mapStands = new Promise<void>((resolve) => {
  tell = resolve;
});

export const tellMapStands = () => tell();
