type Task = { at: number; run: () => void };

/**
 * The one source of "now". A running clock follows the machine's, shifted to where it was
 * set; a frozen one moves only by `set` and `advance`, for tests that must not wait.
 */
export class Clock {
  private shift = 0;
  private tasks: Task[] = [];
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly frozenAt?: number) {}

  now(): number {
    return (this.frozenAt ?? Date.now()) + this.shift;
  }

  date(): Date {
    return new Date(this.now());
  }

  /** Runs the task once the given time has passed. */
  later(ms: number, run: () => void): void {
    this.tasks.push({ at: this.now() + ms, run });
    this.tasks.sort((a, b) => a.at - b.at);
    this.arm();
  }

  advance(ms: number): void {
    this.set(this.now() + ms);
  }

  set(instant: number): void {
    const step = instant - this.now();
    if (step < 0) {
      // Turned back, what was due in a second is still due in a second.
      this.shift += step;
      this.tasks.forEach((task) => (task.at += step));
      this.arm();
      return;
    }
    // Each task sees the time for which it was planned, not the time travelled to.
    for (let task = this.tasks[0]; task && task.at <= instant; task = this.tasks[0]) {
      this.tasks.shift();
      this.shift += Math.max(0, task.at - this.now());
      task.run();
    }
    this.shift += Math.max(0, instant - this.now());
    this.arm();
  }

  /** Does something as if it were another time, then returns; planned tasks stay untouched. */
  during<T>(instant: number, action: () => T): T {
    const { shift } = this;
    this.shift += instant - this.now();
    try {
      return action();
    } finally {
      this.shift = shift;
    }
  }

  reset(): void {
    this.shift = 0;
    this.tasks = [];
    clearTimeout(this.timer);
  }

  private arm(): void {
    const next = this.tasks[0];
    if (this.frozenAt !== undefined || !next) return;
    clearTimeout(this.timer);
    this.timer = setTimeout(() => this.set(this.now()), Math.max(0, next.at - this.now()));
    // The app's types, which come along, know a phone's timers: numbers.
    (this.timer as unknown as NodeJS.Timeout).unref();
  }
}
