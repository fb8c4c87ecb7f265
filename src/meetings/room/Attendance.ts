import { observable } from "@/core/async/observable";
import { BackendError } from "@/core/backend/outcome";
import type { SessionStatus } from "../session/session";
import type { JoinGrant } from "./api";

const JOIN_SLOW_MS = 10_000;
const JOIN_TIMEOUT_MS = 20_000;
const START_TIMEOUT_MS = 10_000;

export type FailureCode =
  "START_FAILED" | "START_TIMEOUT" | "TIMEOUT" | "FORBIDDEN" | "MEDIA_CONNECT_FAILED" | "JOIN_FAILED";

interface Stay {
  enter(onLost: (cause: unknown) => void): Promise<JoinGrant>;
  leave(): void;
}

type State<S> =
  | { phase: "outside" | "starting" | "joining" | "joining_slow" }
  | { phase: "live"; stay: S; grant: JoinGrant }
  /** There is no room, or the user is in it on another device, or in another conversation. */
  | { phase: "capacity" | "elsewhere"; cause: unknown }
  | { phase: "error"; code: FailureCode; cause?: unknown };

function classify(cause: unknown): State<never> {
  if (!(cause instanceof BackendError)) return { phase: "error", code: "MEDIA_CONNECT_FAILED", cause };
  if (cause.code === "CAPACITY_EXCEEDED") return { phase: "capacity", cause };
  if (cause.code === "JOINED_ELSEWHERE" || cause.code === "IN_CONVERSATION")
    return { phase: "elsewhere", cause };
  return { phase: "error", code: cause.code === "FORBIDDEN" ? "FORBIDDEN" : "JOIN_FAILED", cause };
}

/**
 * Keeps someone in a session's room for as long as its status allows: in when it turns live, out when it is
 * over. It holds one stay at most, and hears nothing more from one that it has given up.
 */
export class Attendance<S extends Stay> {
  readonly state = observable<State<S>>({ phase: "outside" });
  readonly #createStay: (takesOver: boolean) => S;
  readonly #limitsJoin: boolean;
  #status: SessionStatus | null = null;
  #room: string | null = null;
  #stay: S | null = null;
  #timers: ReturnType<typeof setTimeout>[] = [];

  constructor(createStay: (takesOver: boolean) => S, { limitsJoin }: { limitsJoin: boolean }) {
    this.#createStay = createStay;
    this.#limitsJoin = limitsJoin;
  }

  /** Takes every reading of the session's status. */
  follow(status: SessionStatus) {
    if (status === this.#status) return;
    this.#status = status;
    const isIn = this.state.get().phase === "live";
    if (isIn && (status === "live" || status === "paused")) return;
    if (status === "live") void this.#join();
    else this.#become({ phase: "outside" });
  }

  /** Takes every reading of the session's media room. When somebody was put out, the others go over to a new one. */
  followRoom(room: string | null) {
    const hasMoved = this.#room !== null && room !== this.#room;
    this.#room = room;
    const state = this.state.get();
    if (!hasMoved || !this.#stay) return;
    if (state.phase !== "live" || state.grant.vendor_room_id !== room) void this.#join();
  }

  /** The host's start. The join follows when the status does, even after the time limit. */
  async start(request: () => Promise<unknown>) {
    this.#become({ phase: "starting" });
    this.#after(START_TIMEOUT_MS, () => this.#become({ phase: "error", code: "START_TIMEOUT" }));
    try {
      await request();
    } catch (cause) {
      if (this.state.get().phase === "starting")
        this.#become({ phase: "error", code: "START_FAILED", cause });
    }
  }

  retry() {
    if (this.#status === "live") void this.#join();
    else this.#become({ phase: "outside" });
  }

  /** Ends the user's stay on another device, and joins here. */
  takeOver() {
    void this.#join(true);
  }

  /** Leaves the room, until the next status is given. */
  leave() {
    this.#status = null;
    this.#become({ phase: "outside" });
  }

  async #join(takesOver = false) {
    // Before the last one is left, whose seat it takes on.
    const stay = this.#createStay(takesOver);
    this.#become({ phase: "joining" });
    this.#stay = stay;
    if (this.#limitsJoin) {
      this.#after(JOIN_SLOW_MS, () => this.state.set({ phase: "joining_slow" }));
      this.#after(JOIN_TIMEOUT_MS, () => this.#become({ phase: "error", code: "TIMEOUT" }));
    }

    const fail = (cause: unknown) => {
      if (this.#stay !== stay) return;
      console.warn("[meetings/room] the room was not reached:", cause);
      this.#become(classify(cause));
    };
    try {
      const grant = await stay.enter(fail);
      if (this.#stay !== stay) return;
      this.#disarm();
      this.state.set({ phase: "live", stay, grant });
    } catch (cause) {
      fail(cause);
    }
  }

  /** Gives up whatever was under way. */
  #become(state: State<S>) {
    this.#disarm();
    this.#stay?.leave();
    this.#stay = null;
    this.state.set(state);
  }

  #after(ms: number, action: () => void) {
    this.#timers.push(setTimeout(action, ms));
  }

  #disarm() {
    for (const timer of this.#timers.splice(0)) clearTimeout(timer);
  }
}
