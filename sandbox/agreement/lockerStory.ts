/*
 * Plays one random stay in which two phones share a booking with lockers, and collects false
 * claims by the app and doors that misbehave. The seed decides whether doors open by a press in
 * the app or by a code typed at the locker. Requests cross a bad network to the simulated back
 * end, whose changes can make phones read the booking again and so move an open panel on. The
 * first problem ends the random moves. Then network and doors are mended, and Ann must empty the
 * doors that are still full.
 */
import { getSdk } from "@/api/client/getSdk";
import { ClientError } from "@/api/client/graphQLClient";
import {
  askDoor,
  type DoorPurpose,
  STATUS_AFTER,
} from "@/features/reservation-management/lockers/askDoor";
import {
  isLeftOpen,
  type LockerEvent,
  lockerFlow,
  type LockerFlow,
  type LockerNote,
  LockerStep,
  openLockerFlow,
  toNote,
} from "@/features/reservation-management/lockers/lockerFlow";
import { toTypedCode } from "@/features/reservation-management/lockers/lockerRules";
import { isRefusal } from "@tarvik/utils/getQueryErrorMessage";

import { setSwitches } from "../server/backend";
import { serveLocker } from "../server/lockers";
import { addSample } from "../server/sampleBookings";
import type { Caller, Locker } from "../server/types";
import { type Fate, overBadNetwork } from "./badNetwork";
import { createStory } from "./story";

const START = Date.parse("2027-03-02T10:00:00Z");
const SECOND = 1000;
const MINUTE = 60 * SECOND;
/** How long a door stands open. A second request to open it changes nothing in that time. */
const OPEN_MS = 10 * SECOND;

/**
 * One press of a button, shared by the requests that go out for it. `openedAt` is the time of its
 * first opening, and stays unset until then.
 */
interface Press {
  openedAt?: number;
}

interface Panel {
  doorId: string;
  flow: LockerFlow;
}

/** A phone on which the booking is open. What `kept` holds stays when the app is closed. */
interface Phone {
  name: string;
  /**
   * Goes up by one when the app is closed. A request remembers the life it was sent in, so an
   * answer for an earlier one is dropped.
   */
  life: number;
  doors: Locker[];
  busy: Set<string>;
  panel: Panel | undefined;
  kept: Map<string, LockerNote>;
  /** The doors that this phone's code has opened for a drop-off. */
  opened: Set<string>;
}

export interface LockerOutcome {
  log: string[];
  problems: string[];
  tally: Record<
    "stored" | "emptied" | "double" | "faults" | "lost" | "killed" | "late" | "unsure",
    number
  >;
}

/** Plays a stay with two locker doors and two phones, and all that can go wrong with them. */
export async function playLockers(seed: number): Promise<LockerOutcome> {
  const story = createStory(seed, START);
  const { backend, chance, clock, during, log, oneOf, pass, problems, random, say, sleep } = story;
  const opensByPress = chance(50);
  const { id, nonce } = addSample(backend, opensByPress ? "lockers-app" : "lockers");
  const booking = backend.reservations.get(id)!;
  const limit = booking.store.dopuTimeout ?? 0;
  const tally = {
    stored: 0,
    emptied: 0,
    double: 0,
    faults: 0,
    lost: 0,
    killed: 0,
    late: 0,
    unsure: 0,
  };
  // Looks at the back end's own door, not at a phone's copy, which may lag behind.
  const doorOf = (doorId: string) =>
    booking.lockers.find((door) => door.externalReservationId === doorId)!;

  let isNetworkBad = true;

  async function carryOut(text: string, variables: Record<string, unknown>, press?: Press) {
    const caller: Caller = { account: null, nonce, nonces: {}, platform: null, appName: null };
    const reply = await story.answer(caller, text, variables);
    // Only doors switched to "open" count as opened. When they are "stuck" or "pretends", a reply
    // without errors proves nothing.
    const hasOpened =
      /mutation locker/.test(text) && !reply.errors && backend.switches.lockerDoors === "open";
    if (hasOpened && !press) problems.push("A door opens without a press");
    if (hasOpened && press) {
      // The time runs from the first opening, which repeats don't move. If a press opens at 0 s, a
      // repeat at 8 s passes and one at 12 s is a problem.
      if (clock.now() - (press.openedAt ?? clock.now()) > OPEN_MS)
        problems.push("A door opens twice for one press");
      press.openedAt ??= clock.now();
    }
    return reply;
  }

  /** Carries a request to the back end and its answer back. Either may get lost. */
  function overNetwork<Answer>(name: string, ask: () => Promise<Answer>) {
    const fates = ["request lost", "reply lost", "twice", "late"] as const;
    const fate: Fate = isNetworkBad && chance(35) ? oneOf(fates) : "fine";
    return overBadNetwork(story, {
      name,
      fate,
      ask,
      there: () => random.integer(400),
      back: () => random.integer(400),
      lateBy: () => random.integer(40_000),
      patienceMs: 30_000,
      onTrouble(trouble) {
        if (trouble === "late") tally.late++;
        if (trouble === "reply lost") tally.lost++;
      },
    });
  }

  /** Nothing is answered any more once the app was closed. */
  function sdkOf(phone: Phone, press?: Press) {
    const { life } = phone;
    const request = (text: string, variables: Record<string, unknown>) =>
      new Promise((resolve, reject) => {
        // If the app was closed meanwhile, the promise neither resolves nor rejects, so code that
        // waits for it alone never goes on.
        const isAlive = () => phone.life === life;
        const name = /\w+ (\w+)/.exec(text)?.[1] ?? "";
        overNetwork(name, () => carryOut(text, variables, press)).then(
          (reply) => {
            if (!isAlive()) return;
            if (reply.errors) reject(new ClientError(reply));
            else resolve(reply.data);
          },
          (error) => isAlive() && reject(error),
        );
      });
    return getSdk({ request: request as never });
  }

  /** Reads the booking again, and tells an open panel how its door stands. */
  async function read(phone: Phone) {
    const { reservation } = await sdkOf(phone).GetReservation({ id });
    phone.doors = (reservation?.lockers ?? []) as Locker[];
    // The panel is looked up after the answer came, so the status goes to the one that is open
    // now.
    const door = phone.doors.find((each) => each.externalReservationId === phone.panel?.doorId);
    if (door) send(phone, { type: "door", status: door.status as never });
  }

  function send(phone: Phone, event: LockerEvent) {
    const { panel } = phone;
    if (!panel) return;
    const before = panel.flow;
    panel.flow = lockerFlow(before, event);
    const { step, isPickup } = panel.flow;
    const note = toNote(panel.flow);
    // Null removes the note, a note replaces the old one, and undefined leaves it as it was.
    if (note === null) phone.kept.delete(panel.doorId);
    else if (note) phone.kept.set(panel.doorId, note);
    // Claims are checked only when the step changes, so a success counts once, against the door as
    // it stands at that moment.
    if (step === before.step) return;
    const { status } = doorOf(panel.doorId);
    if (step === LockerStep.Success) readSuccess(phone, status, isPickup);
    if (step === LockerStep.Failed && status !== "CANCELLED")
      problems.push(`${phone.name} reads "failed" of a door that is ${status}`);
  }

  function readSuccess(phone: Phone, status: Locker["status"], isPickup: boolean) {
    say(`${phone.name} reads "${isPickup ? "pick-up" : "drop-off"} successful"`);
    tally[isPickup ? "emptied" : "stored"]++;
    // A drop-off may also be true of a door already emptied: the other phone can pick up before
    // this one hears of its success. A pick-up needs "CHECKED_OUT".
    const isTrue = status === "CHECKED_OUT" || (!isPickup && status === "CHECKED_IN");
    if (!isTrue) problems.push(`${phone.name} reads "successful" of a door that is ${status}`);
  }

  async function pressDoor(phone: Phone, door: Locker, purpose: DoorPurpose) {
    const { externalReservationId: doorId, lockerDoor } = door;
    if (phone.busy.has(doorId)) return;
    // Set before the first await, so the second of two quick presses finds the door busy.
    phone.busy.add(doorId);
    say(`${phone.name} presses door ${lockerDoor} to ${purpose}`);
    // One fresh press for all sends of `askDoor`, so that a repeat which opens the door too late
    // is noticed.
    const sdk = sdkOf(phone, {});
    const status = STATUS_AFTER[purpose];
    const input = { reservationId: id, lockerDoor };
    const { life } = phone;
    const answer = await askDoor({
      send: () =>
        purpose === "empty" ? sdk.lockerPickup({ input }) : sdk.lockerDropOff({ input }),
      hasDone:
        status &&
        (async () => {
          // This read goes out in the life the phone has by now, so it can be answered even after
          // a restart.
          const { reservation } = await sdkOf(phone).GetReservation({ id });
          const found = reservation?.lockers?.find(
            (each) => each?.externalReservationId === doorId,
          );
          return found?.status === status;
        }),
      isRefusal,
      wait: sleep,
    });
    // After a restart the phone shows nothing of the old press. `busy` is a new set by then, and
    // deleting from it could release a door that was pressed again.
    if (phone.life !== life) return;
    say(`${phone.name} learns: ${answer.kind}`);
    if (answer.kind === "unanswered") tally.unsure++;
    if (answer.kind === "done" && purpose !== "visit")
      readSuccess(phone, doorOf(doorId).status, purpose === "empty");
    phone.busy.delete(doorId);
    await read(phone).catch(() => {});
  }

  function openPanel(phone: Phone, door: Locker) {
    const { externalReservationId: doorId } = door;
    const isPickup = door.status === "CHECKED_IN";
    // A note from a drop-off must not steer a pick-up at the same door, so it is passed on only if
    // the direction matches.
    const kept = phone.kept.get(doorId);
    const flow = openLockerFlow({
      isPickup,
      hasLimit: limit >= 60,
      now: clock.now(),
      kept: kept?.isPickup === isPickup ? kept : undefined,
    });
    phone.panel = { doorId, flow };
  }

  /** Types the phone's code at the locker. Impatient people may not close the door or confirm. */
  async function typeCode(phone: Phone, isPatient: boolean) {
    const { doorId, flow } = phone.panel!;
    const door = phone.doors.find((each) => each.externalReservationId === doorId);
    const shown = flow.isPickup ? door?.pickupCode : door?.dropOffCode;
    // Taken before the scan, which may change the door. A refused code is a problem only if the
    // back end still had this code and the door was due, with no visit under way.
    const { status, visit } = doorOf(doorId);
    const request = { store: booking.store.id, door: doorId };
    const isCurrent = shown === doorOf(doorId)[flow.isPickup ? "pickupCode" : "dropOffCode"];
    try {
      // The locker talks to the back end directly, so the bad network plays no part here.
      serveLocker(backend, {
        ...request,
        code: toTypedCode(shown!, flow.isPickup),
        action: "scan",
      });
    } catch {
      const isDue = status === (flow.isPickup ? "CHECKED_IN" : "NEW") && !visit;
      if (isDue && isCurrent) problems.push("The code on the screen opens nothing");
      return;
    }
    say(`${phone.name}'s code opens door ${door!.lockerDoor}`);
    if (!flow.isPickup) phone.opened.add(doorId);
    await pass(random.integer(isPatient ? 20 * SECOND : 4 * MINUTE));
    for (const action of ["close", "confirm"]) {
      // Leaving before "close" skips both steps, and leaving before "confirm" skips only the last.
      if (!isPatient && chance(25)) return;
      // The opening may have timed out.
      if (doorOf(doorId).visit) serveLocker(backend, { ...request, action });
      await pass(random.integer(3 * SECOND));
    }
  }

  async function confirm(phone: Phone) {
    // `openPanel` makes a new object each time, so comparing panels tells a reopened one from the
    // one that asked, even at the same door.
    const { panel } = phone;
    const input = { reservationId: id, externalReservationId: panel!.doorId };
    const reply = await sdkOf(phone).ValidateUserDropOffFeedback({ input });
    // The answer only counts if the panel that asked is still open.
    const status = reply.validateUserDropOffFeedback?.status ?? "NEW";
    if (phone.panel === panel) send(phone, { type: "answer", status: status as never });
  }

  async function goOn(phone: Phone) {
    const { step, isPickup } = phone.panel!.flow;
    if (step < LockerStep.Code) send(phone, { type: "continue", now: clock.now() });
    else if (step === LockerStep.Code && chance(60)) await typeCode(phone, chance(60));
    else if (step === LockerStep.Code || step === LockerStep.Pending) {
      if (!isPickup && chance(70)) void confirm(phone).catch(() => {});
      else send(phone, oneOf([{ type: "issues" }, { type: "back" }]));
    } else if (step === LockerStep.Issues) send(phone, { type: "back" });
    else phone.panel = undefined;
  }

  const makePhone = (name: string): Phone => ({
    name,
    life: 0,
    doors: [],
    busy: new Set(),
    panel: undefined,
    kept: new Map(),
    opened: new Set(),
  });
  const phones = [makePhone("Ann"), makePhone("Ben")];
  // Either phone may miss a change, which leaves it with old statuses and codes.
  backend.onChange = () => {
    for (const phone of phones) if (chance(70)) void read(phone).catch(() => {});
  };

  for (let moves = 12 + random.integer(30); moves > 0 && !problems.length; moves--) {
    const phone = chance(80) ? phones[0]! : phones[1]!;
    if (chance(10)) {
      setSwitches(backend, { lockerDoors: oneOf(["open", "stuck", "pretends"]) });
      tally.faults++;
    }
    if (chance(6)) {
      say(`${phone.name}'s app is closed`);
      // `kept`, `opened` and the doors last read survive.
      Object.assign(phone, { life: phone.life + 1, busy: new Set(), panel: undefined });
      tally.killed++;
    }
    if (!phone.doors.length || chance(20)) await during(read(phone));
    const usable = phone.doors.filter(({ status }) => status === "NEW" || status === "CHECKED_IN");
    if (phone.panel) await goOn(phone);
    else if (usable.length && !booking.checkedOutAt) {
      const door = oneOf(usable);
      const purpose = door.status === "NEW" ? "store" : oneOf(["visit", "empty"] as const);
      // Not awaited, so later moves can meet a press that is still on its way.
      if (opensByPress) void pressDoor(phone, door, purpose).catch(() => {});
      else openPanel(phone, door);
      if (opensByPress && chance(40)) {
        tally.double++;
        void pressDoor(phone, door, purpose);
      }
    }
    await pass(random.integer(chance(20) ? 40 * SECOND : 4 * SECOND));
  }

  // A phone that opened a door for a drop-off may have bags in it even if the door was cancelled
  // since, and its kept note must make `isLeftOpen` say so. Only typed codes fill `opened`, so
  // nothing is checked here when doors open by a press.
  for (const { name, kept, opened } of phones)
    for (const doorId of opened)
      if (doorOf(doorId).status === "CANCELLED" && !isLeftOpen("CANCELLED", kept.get(doorId)))
        problems.push(`${name} is shown nothing of the bags behind a door that was cancelled`);

  // In the end, whoever has bags behind a door must get them out with the phone.
  await pass(5 * MINUTE);
  isNetworkBad = false;
  setSwitches(backend, { lockerDoors: "open" });
  const [ann] = phones as [Phone, Phone];
  // Without a restart, a press that never finished would keep its door busy, and the last press
  // below would do nothing.
  Object.assign(ann, { life: ann.life + 1, busy: new Set(), panel: undefined });
  for (const { externalReservationId: doorId, status } of [...booking.lockers]) {
    if (status !== "CHECKED_IN" || problems.length) continue;
    await during(read(ann));
    const door = ann.doors.find((each) => each.externalReservationId === doorId)!;
    if (opensByPress) await during(pressDoor(ann, door, "empty"));
    else {
      openPanel(ann, door);
      // The bound keeps a flow that never gets to its code from looping forever.
      for (let steps = 0; ann.panel!.flow.step !== LockerStep.Code && steps < 5; steps++)
        send(ann, { type: "continue", now: clock.now() });
      await typeCode(ann, true);
      await during(read(ann));
      // The read just before tells the panel the door's status, so by now it must have turned.
      if (ann.panel!.flow.step !== LockerStep.Success) problems.push("The panel doesn't turn");
    }
    if (doorOf(doorId).status !== "CHECKED_OUT") problems.push("The bags stay behind their door");
  }
  return { log, problems, tally };
}
