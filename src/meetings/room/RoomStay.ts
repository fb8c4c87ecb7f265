import { observable } from "@/core/async/observable";
import { startPoll } from "@/core/async/poll";
import { withTimeout } from "@/core/async/withTimeout";
import { failureCode } from "@/core/backend/failureCode";
import { refusal } from "@/core/backend/outcome";
import { currentLanguage } from "@/core/language/currentLanguage";
import { beginConversation } from "@/core/onAir/conversation";
import { NOTHING_SENT, OwnDevices, type OwnView } from "@/core/onAir/OwnDevices";
import type { Visit } from "@/core/onAir/visit";
import { joinInTime } from "@/core/rtc/joinInTime";
import { keepTokenFresh } from "@/core/rtc/keepTokenFresh";
import { loadRtcEngine } from "@/core/rtc/loadRtcEngine";
import { keepScreenOn } from "@/platform/keepScreenOn";
import type { RtcClient, RtcEngine } from "@/platform/rtc/port";
import {
  type RoomAccount,
  readRoomAccount,
} from "../../../supabase/functions/_shared/catalogues/roomAccount";
import type { SessionKind } from "../session/session";
import { speechLocale } from "../subtitles/speechLocale";
import { type Attendee, type JoinGrant, joinSession, leaveSeat, renewSeat } from "./api";
import { followPeers, type Peer } from "./peers";
import { seatKeyOf } from "./seatKey";
import { refreshSession } from "./useActivitySession";

const SEAT_RENEWAL_MS = 30_000;
const SEAT_FREED_MS = 3000;
/** Of more pictures and voices, the media service passes on a random choice. One place is the host's, who may come last. */
const MOST_ON_AIR = 17;
const SEAT_LOST = [
  "CAPACITY_EXCEEDED",
  "SESSION_NOT_AVAILABLE",
  "JOINED_ELSEWHERE",
  "NO_GUEST_SEAT",
  "blocked_by_recipient",
  "recipient_closed",
];

export interface Neighbour extends Peer {
  account: RoomAccount;
}

export interface AttendedSession {
  id: string;
  /** Guests, who send nothing, do not learn it. */
  session_type?: SessionKind;
}

interface StayView {
  peers: Neighbour[];
  own: OwnView;
}

const ownLocale = () => speechLocale(currentLanguage());

const warn = (what: string) => (error: unknown) => {
  console.warn(`[meetings/room] ${what}:`, error);
  return null;
};

/** One stay in a session's media room: a seat, a client and, for a member, their devices. It enters once. */
export class RoomStay {
  readonly view = observable<StayView>({ peers: [], own: NOTHING_SENT });
  // A tab's stays share the key of their seat, so an earlier one must not free it late.
  static #latest: RoomStay;
  static #seatFreed: Promise<unknown> = Promise.resolve();

  readonly #sessionId: string;
  readonly #isShow: boolean;
  readonly #attendee: Attendee;
  readonly #visit: Visit;
  readonly #takesOver: boolean;
  readonly #seatKey: string;
  readonly #releases: (() => void)[] = [];
  #onLost: (cause: unknown) => void = () => {};
  #over = false;

  constructor(session: AttendedSession, attendee: Attendee, visit: Visit, takesOver: boolean) {
    this.#sessionId = session.id;
    this.#isShow = session.session_type === "livestream";
    this.#attendee = attendee;
    this.#visit = visit;
    this.#takesOver = takesOver;
    this.#seatKey = seatKeyOf(session.id, attendee.userId);
    RoomStay.#latest = this;
  }

  /** `onLost` reports that the stay could not be kept, or gives way to a call. After a failure, call `leave`. */
  async enter(onLost: (cause: unknown) => void): Promise<JoinGrant> {
    this.#onLost = onLost;
    // A guest only watches.
    const isMember = this.#attendee.userId !== null;
    if (isMember) await this.#beginConversation();
    else this.#hold(keepScreenOn());
    const grant = await this.#takeSeat();
    const engine = await loadRtcEngine(grant.app_id);
    const client = await this.#connect(engine, grant);
    if (isMember) this.#sendDevices(engine, client, grant);
    return grant;
  }

  leave() {
    this.#over = true;
    for (const release of this.#releases.splice(0).reverse()) release();
  }

  #update(change: Partial<StayView>) {
    if (!this.#over) this.view.set({ ...this.view.get(), ...change });
  }

  #assertOpen() {
    if (this.#over) throw new Error("The room has been left");
  }

  /** What arrives after the stay is over is released at once, and stops the entry. */
  #hold(release: () => void) {
    if (this.#over) release();
    this.#assertOpen();
    this.#releases.push(release);
  }

  async #beginConversation() {
    const conversation = beginConversation({
      byPress: this.#visit.begin(),
      onGiveWay: () => this.#onLost(refusal("IN_CONVERSATION")),
    });
    this.#hold(conversation.end);
    await conversation.settled;
    this.#assertOpen();
  }

  async #takeSeat() {
    await withTimeout(RoomStay.#seatFreed, SEAT_FREED_MS, null);
    this.#assertOpen();
    const entry = { seat_key: this.#seatKey, takes_over: this.#takesOver, language: ownLocale() };
    const grant = await joinSession(this.#sessionId, this.#attendee, entry);
    this.#hold(() => {
      if (RoomStay.#latest !== this) return;
      RoomStay.#seatFreed = leaveSeat(this.#seatKey).catch(warn("the seat was not freed"));
    });
    this.#hold(startPoll(() => this.#renewSeat(), SEAT_RENEWAL_MS));
    return grant;
  }

  async #renewSeat() {
    try {
      await renewSeat(this.#seatKey, ownLocale());
    } catch (error) {
      if (!SEAT_LOST.includes(failureCode(error) ?? "")) throw error;
      this.#onLost(error);
    }
  }

  #meet(peers: Peer[], { person, uid }: RoomAccount) {
    const known = new Set(this.view.get().peers.map((peer) => peer.uid));
    const neighbours = peers.map((peer) => ({ ...peer, account: readRoomAccount(String(peer.uid)) }));
    this.#update({ peers: neighbours });
    // Whoever is put out is not told that the others go over to another media room.
    if (known.size > 0 && neighbours.length === 0) void refreshSession(this.#sessionId);
    // The user has come in on another device, which may have taken this one's place.
    const isUser = ({ account }: Neighbour) => person && account.person === person && account.uid !== uid;
    if (neighbours.some((peer) => isUser(peer) && !known.has(peer.uid)))
      this.#renewSeat().catch(warn("the seat was not renewed"));
  }

  async #connect(engine: RtcEngine, grant: JoinGrant) {
    const client = engine.createClient("rtc");
    this.#hold(() => {
      client.removeAllListeners();
      client.leave().catch(warn("leaving failed"));
    });
    const own = readRoomAccount(grant.account);
    followPeers(client, (peers) => this.#meet(peers, own));
    client.on("token-privilege-did-expire", () => this.#onLost(new Error("The token has expired")));
    const stopRenewing = keepTokenFresh(client, async () => {
      // Asking would take the seat again.
      this.#assertOpen();
      return (await joinSession(this.#sessionId, this.#attendee, { seat_key: this.#seatKey })).token;
    });
    this.#hold(stopRenewing);

    await joinInTime(client, grant.app_id, grant.vendor_room_id, grant.token, grant.account);
    return client;
  }

  #sendDevices(engine: RtcEngine, client: RtcClient, { role, present }: JoinGrant) {
    const isWatching = role === "audience" && (this.#isShow || present >= MOST_ON_AIR);
    this.#visit.arrive(isWatching);
    const devices = new OwnDevices(engine, client, this.#visit.wishes);
    this.#hold(() => devices.close());
    devices.view.subscribe(() => this.#update({ own: devices.view.get() }));
  }
}
