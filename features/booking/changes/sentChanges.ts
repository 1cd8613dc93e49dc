interface Sent {
  /** Which wish it was. */
  name: string;
  at: number;
}

type SentById = Record<string, Sent>;

interface Environment {
  read: () => Promise<string | null>;
  write: (text: string) => Promise<void>;
  now: () => number;
}

/** Long enough for a second press on the same wish. */
const KEPT_MS = 60 * 60_000;

/**
 * By booking, the change that was sent and not answered: for a while it may still arrive. The
 * device keeps it, since the page that waited for the answer may have been closed.
 */
export function createSentChanges({ read, write, now }: Environment) {
  // Without the device's help the memory lasts as long as the page.
  let own: SentById = {};

  async function load(): Promise<SentById> {
    let kept: SentById = {};
    try {
      kept = JSON.parse((await read()) ?? "{}") ?? {};
    } catch {
      // Nothing is known from before.
    }
    const all = Object.entries({ ...kept, ...own });
    return Object.fromEntries(all.filter(([, { at }]) => now() - at < KEPT_MS));
  }

  const save = (all: SentById) => write(JSON.stringify(all)).catch(() => {});

  return {
    find: async (id: string): Promise<Sent | undefined> => (await load())[id],
    async keep(id: string, name: string) {
      own = { ...own, [id]: { name, at: now() } };
      await save(await load());
    },
    async drop(id: string) {
      const { [id]: _, ...others } = own;
      own = others;
      const { [id]: __, ...left } = await load();
      await save(left);
    },
  };
}

export type SentChanges = ReturnType<typeof createSentChanges>;
