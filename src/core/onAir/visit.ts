import { useEffect, useState } from "react";
import * as z from "zod/mini";
import { takeFromLastPage } from "@/platform/betweenPages";
import { onLongSleep } from "@/platform/longSleep";
import { observable } from "../async/observable";

const wishesSchema = z.object({ microphone: z.boolean(), camera: z.boolean() });

/** What the others in a room are to get of the user. */
export type Wishes = z.infer<typeof wishesSchema>;

const SILENT: Wishes = { microphone: false, camera: false };

/** For so long, what begins is what the user has just pressed for. */
const PRESS_MS = 15_000;
/** On a bad line the room's page may be long in coming. */
const ARRIVAL_MS = 60_000;

const storedVisit = z.object({
  room: z.string(),
  wishes: wishesSchema,
  isNew: z.boolean(),
  until: z.number(),
});

/**
 * A user's stay on the page of one room. A link, a bookmark or a step back may have led here, so nothing is sent before
 * the user has pressed something. It outlives the connections to the room: what is switched off stays off.
 */
export class Visit {
  readonly wishes;
  /** The user is off the air without having pressed anything, and is yet to be told. */
  readonly isSilenced = observable(false);
  #pressedAt = Number.NEGATIVE_INFINITY;
  #isNew;
  #cameByItself = false;
  #place: "waiting" | "inside" | "left" = "waiting";

  constructor(wishes = SILENT, isNew = false) {
    this.wishes = observable(wishes);
    this.#isNew = isNew;
  }

  /** Whether the devices are open only because of the press that led here, and the user was not in the room yet. */
  get isNew() {
    return this.#isNew;
  }

  /** The user has pressed something to be in the room now. */
  press() {
    this.#pressedAt = Date.now();
  }

  /** The same, with the microphone and the camera open. */
  goOnAir() {
    this.press();
    this.wishes.set({ microphone: true, camera: true });
    this.#isNew = true;
    this.isSilenced.set(false);
  }

  /** The room is entered, again or for the first time. Tells whether that answers a press, of which each begins one thing. */
  begin(): boolean {
    const isPressed = Date.now() - this.#pressedAt < PRESS_MS;
    this.#pressedAt = Number.NEGATIVE_INFINITY;
    this.#cameByItself = !isPressed;
    this.#place = "inside";
    return isPressed;
  }

  /** The user has ended it, or is in another conversation or on another device. A press leads back, and no reload. */
  leave() {
    this.#place = "left";
  }

  get hasLeft() {
    return this.#place === "left";
  }

  /** Also while the line to the room is lost, but not while a newcomer still waits for it to open. */
  get isInside() {
    return this.#place === "inside" && !this.#isNew;
  }

  /** The user comes back to the room without a press, and perhaps without a look. */
  silence() {
    const { microphone, camera } = this.wishes.get();
    if (!microphone && !camera) return;
    this.wishes.set(SILENT);
    this.isSilenced.set(true);
  }

  /**
   * The user is in the room. Newcomers listen until they press to speak if they are one of an audience, or if they do not see
   * that they are in: a meeting may begin hours after they have pressed "Join". Whoever was there before, such as until the
   * line was lost, goes on as they were.
   */
  arrive(isAudience: boolean) {
    const isUnseen = this.#cameByItself && document.hidden;
    if (this.#isNew && (isAudience || isUnseen)) this.silence();
    this.#isNew = false;
  }

  toggle(device: keyof Wishes) {
    const wishes = this.wishes.get();
    this.wishes.set({ ...wishes, [device]: !wishes[device] });
  }
}

const expect = (room: string, visit: Visit) => ({ room, visit, until: Date.now() + ARRIVAL_MS });

/** The visit with which the room's page begins, if it comes soon. */
let next: { room: string; visit: Visit; until: number } | null = visitBeforeReload();
/** That of the room's page which is open. */
let present: { room: string; visit: Visit } | null = null;
/** That of the last one: a call may only have hidden it. */
let hidden: Visit | null = null;

const comingVisit = () => (next && Date.now() < next.until ? next : null);

function visitBeforeReload() {
  const stored = takeFromLastPage("on_air", storedVisit, () => {
    // The room's page may open by a full load of its address.
    const going = present ?? comingVisit();
    if (!going || going.visit.hasLeft) return null;
    const { room, visit } = going;
    return { room, wishes: visit.wishes.get(), isNew: visit.isNew, until: Date.now() + ARRIVAL_MS };
  });
  // A browser may also bring back a tab that was closed days ago.
  if (!stored || Date.now() > stored.until) return null;
  const [page] = performance.getEntriesByType("navigation");
  const isReload = page instanceof PerformanceNavigationTiming && page.type === "reload";
  const wasHere = isReload && page.name.includes(stored.room);
  return wasHere ? expect(stored.room, new Visit(stored.wishes, stored.isNew)) : null;
}

/** Call it in the press that leads into the room: "Join", "Start". It opens the microphone and the camera there. */
export function goOnAir(room: string) {
  next = expect(room, new Visit());
  next.visit.goOnAir();
}

/**
 * Call it when a call begins, after which the room behind it comes back. Whoever had left that, such as for another device,
 * or still waits for its start, does not expect to be heard there.
 */
export function silenceOutsider() {
  if (present && !present.visit.isInside) present.visit.silence();
}

/**
 * Call it when a call ends without a press of the user. The room behind it comes back at once, and would hear what they say
 * while they put the phone down.
 */
export function silenceHiddenRoom() {
  hidden?.silence();
}

/**
 * Call it when a call ends, or the press is taken back. Whoever pressed "Start" or "Join" just before it has not seen the room
 * yet, and does not expect to be heard there.
 */
export function silenceArrival() {
  next?.visit.silence();
}

/** The visit of the room's page, which must be drawn anew for another room. */
export function useVisit(room: string): Visit {
  const [visit] = useState(() => {
    const coming = comingVisit();
    return coming?.room === room ? coming.visit : new Visit();
  });
  useEffect(() => {
    next = hidden = null;
    present = { room, visit };
    const stopWatching = onLongSleep(() => visit.silence());
    return () => {
      stopWatching();
      present = null;
      hidden = visit;
    };
  }, [room, visit]);
  return visit;
}
