/**
 * Runs an action after the next frame. Use this if the action makes the browser lay out the whole
 * page, which would delay that frame.
 */
export function afterFrame(action: () => void) {
  let timer: ReturnType<typeof setTimeout>;
  const frame = requestAnimationFrame(() => (timer = setTimeout(action)));
  return () => {
    cancelAnimationFrame(frame);
    clearTimeout(timer);
  };
}
