import { inMemoryAuthToken } from "./authToken";

type Routine = () => Promise<void>;

let routine: Routine = async () => {};
let running: Promise<void> | undefined;

/** Signs out from anywhere. Does nothing before the sign-in provider is there. */
export function logout(): Promise<void> {
  // Only a new sign-in gives a second call something to do.
  if (running && !inMemoryAuthToken) return running;
  const started = routine().finally(() => {
    if (running === started) running = undefined;
  });
  running = started;
  return started;
}

export function setLogout(next: Routine) {
  routine = next;
}
