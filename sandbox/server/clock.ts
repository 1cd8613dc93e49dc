type Task = { at: number; run: () => void };

/**
 * Tells the time to the whole back end. A running clock follows the machine's, with the difference
 * that `set` has made. A frozen one moves only by `set` and `advance`, for tests that must not
 * wait.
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
      // If the clock is turned back, move the tasks, too: what was due in a second is still due in
      // a second.
      this.shift += step;
      this.tasks.forEach((task) => (task.at += step));
      this.arm();
      return;
    }
    // While a task runs, the clock shows the time for which it was planned.
    for (let task = this.tasks[0]; task && task.at <= instant; task = this.tasks[0]) {
      this.tasks.shift();
      this.shift += Math.max(0, task.at - this.now());
      task.run();
    }
    this.shift += Math.max(0, instant - this.now());
    this.arm();
  }

  /**
   * Runs the action at another time, and then returns to the present. No planned task runs
   * meanwhile.
   */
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
    // The types of React Native also apply here. They say that timers are numbers.
    (this.timer as unknown as NodeJS.Timeout).unref();
  }
}
