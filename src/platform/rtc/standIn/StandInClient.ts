/*
 * Runs one client's stay in a room over a signal channel, and reports the other clients' arrivals,
 * departures and track changes as events. Joining opens the channel; once that is live the client
 * claims its uid, and if nobody objects in time it becomes joined and says hello. From then on,
 * incoming signals create members, update their tracks or feed their links. #stay gates all of
 * this: without it signals are neither sent nor handled, so leaving clears it last, after the
 * farewell.
 */
import type {
  LocalTrack,
  MediaKind,
  RemoteUser,
  RtcClient,
  RtcEvents,
  RtcMode,
  RtcRole,
  RtcUid,
} from "../port";
import { Member } from "./Member";
import { MEDIA_KINDS, PeerLink } from "./PeerLink";
import type { OpenSignalChannel, PublishedTracks, Signal, SignalChannel } from "./signals";
import { OwnTrack } from "./tracks";

/** How long the holder of a uid has to object to a newcomer's claim. */
const CLAIM_MS = 400;
const EXPIRY_WARNING_MS = 30_000;

type Listeners = { [Name in keyof RtcEvents]?: ((...details: RtcEvents[Name]) => void)[] };

/**
 * The timer and the promise's callbacks exist only while joining, so check the status before using
 * them.
 */
type Stay = { uid: RtcUid; channel: SignalChannel } & (
  | {
      status: "joining";
      timer: ReturnType<typeof setTimeout> | undefined;
      admit(): void;
      refuse(error: Error): void;
    }
  | { status: "joined" }
);

const failure = (code: string, message: string) => Object.assign(new Error(message), { code });

/** A token is the name of the room's signal channel and, after a dot, the seconds that it lasts. */
function readToken(token: string) {
  // "room7.90" gives the channel "room7" and 90000 ms.
  const [channelName = "", seconds] = token.split(".");
  return { channelName, lifetimeMs: Number(seconds) * 1000 };
}

/** A room without a media server: every two members are linked directly, which serves within one network. */
export class StandInClient implements RtcClient {
  readonly #id = crypto.randomUUID();
  readonly #openChannel: OpenSignalChannel;
  readonly #members = new Map<string, Member>();
  #listeners: Listeners = {};
  #published: Partial<Record<MediaKind, OwnTrack>> = {};
  #role: RtcRole;
  #stay: Stay | null = null;
  #tokenTimer: ReturnType<typeof setTimeout> | undefined;

  constructor(mode: RtcMode, openChannel: OpenSignalChannel) {
    // In live mode the client starts as audience, so publish throws until setClientRole makes it a
    // host.
    this.#role = mode === "live" ? "audience" : "host";
    this.#openChannel = openChannel;
  }

  get remoteUsers(): RemoteUser[] {
    return [...this.#members.values()];
  }

  on<Name extends keyof RtcEvents>(event: Name, listener: (...details: RtcEvents[Name]) => void) {
    // The lists are copied, not changed in place, so a listener added during an event is first
    // called for the next one.
    this.#listeners = { ...this.#listeners, [event]: [...(this.#listeners[event] ?? []), listener] };
  }

  removeAllListeners() {
    this.#listeners = {};
  }

  async setClientRole(role: RtcRole) {
    this.#role = role;
  }

  join(_appId: string, _room: string, token: string, uid: RtcUid) {
    return new Promise<void>((admit, refuse) => {
      // A throw in here rejects the promise and leaves the current stay as it was.
      if (this.#stay) throw failure("INVALID_OPERATION", "The client is already in a room");
      const channel = this.#openChannel(readToken(token).channelName, {
        onSignal: (signal) => this.#receive(signal),
        onLive: () => this.#onLive(),
      });
      // The channel may report itself live only after it has been returned, as #onLive claims
      // nothing before this is set.
      this.#stay = { status: "joining", uid, channel, timer: undefined, admit, refuse };
      this.#expireWith(token);
    });
  }

  async renewToken(token: string) {
    if (!this.#stay) throw failure("INVALID_OPERATION", "The client is in no room");
    this.#expireWith(token);
  }

  async publish(tracks: LocalTrack[]) {
    if (this.#stay?.status !== "joined" || this.#role !== "host") {
      throw failure("INVALID_OPERATION", "Only a host in a room can publish");
    }
    for (const track of tracks.filter((given) => given instanceof OwnTrack)) {
      this.#published[track.kind] = track;
      track.onChange = () => this.#announce("here");
    }
    this.#sendTracks();
  }

  async unpublish(tracks: LocalTrack[]) {
    for (const kind of MEDIA_KINDS)
      if (tracks.some((track) => track === this.#published[kind])) delete this.#published[kind];
    this.#sendTracks();
  }

  async subscribe(user: RemoteUser, kind: MediaKind) {
    if (user instanceof Member) await user.subscribe(kind);
  }

  async leave() {
    this.#exit(failure("OPERATION_ABORTED", "The client has left"));
  }

  #expireWith(token: string) {
    // The stay ends before the event goes out, so a listener can join again at once.
    const expire = () => {
      this.#exit(failure("TOKEN_EXPIRE", "The token has expired"));
      this.#emit("token-privilege-did-expire");
    };
    clearTimeout(this.#tokenTimer);
    // A token of 90 seconds warns after 60 and expires 30 later. Both timers use the one field, so
    // a renewal cancels whichever is pending.
    this.#tokenTimer = setTimeout(() => {
      this.#tokenTimer = setTimeout(expire, EXPIRY_WARNING_MS);
      this.#emit("token-privilege-will-expire");
    }, readToken(token).lifetimeMs - EXPIRY_WARNING_MS);
  }

  #exit(reason: Error) {
    clearTimeout(this.#tokenTimer);
    const stay = this.#stay;
    // A newcomer still claiming was never announced as a member, so it leaves without a bye and
    // its pending join is rejected.
    if (stay?.status === "joining") {
      clearTimeout(stay.timer);
      stay.refuse(reason);
    } else this.#send({ type: "bye" });
    stay?.channel.close();
    for (const member of this.#members.values()) member.close();
    this.#members.clear();
    this.#published = {};
    this.#stay = null;
  }

  #onLive() {
    const stay = this.#stay;
    // After a reconnect, a joined client says hello again to learn what it missed.
    if (stay?.status !== "joining") return this.#announce("hello");
    this.#send({ type: "claim", uid: stay.uid });
    // A reconnect during the claim starts the wait over. The older timer would otherwise admit too
    // early.
    clearTimeout(stay.timer);
    stay.timer = setTimeout(() => {
      // The status has to change first, as #announce is silent in any other.
      this.#stay = { status: "joined", uid: stay.uid, channel: stay.channel };
      this.#announce("hello");
      stay.admit();
    }, CLAIM_MS);
  }

  #send(message: Signal["message"], to?: string) {
    this.#stay?.channel.send({ from: this.#id, to, message });
  }

  #sendTracks() {
    for (const { link } of this.#members.values()) link.sendOwnTracks();
    this.#announce("here");
  }

  #announce(type: "hello" | "here", to?: string) {
    if (this.#stay?.status !== "joined") return;
    const { audio, video } = this.#published;
    const tracks = { audio: audio?.state ?? "off", video: video?.state ?? "off" };
    this.#send({ type, uid: this.#stay.uid, tracks }, to);
  }

  #emit<Name extends keyof RtcEvents>(event: Name, ...details: RtcEvents[Name]) {
    for (const listener of this.#listeners[event] ?? []) listener(...details);
  }

  /**
   * A signal without a recipient counts as addressed to this client.
   */
  #receive({ from, to = this.#id, message }: Signal) {
    const stay = this.#stay;
    if (!stay || to !== this.#id) return;
    if (stay.status === "joining") {
      // Of two newcomers who claim one uid, the one with the lower id keeps it.
      const contested = message.type === "claim" && message.uid === stay.uid;
      if (contested && this.#id < from) this.#send({ type: "taken" }, from);
      else if (contested || message.type === "taken")
        this.#exit(failure("UID_CONFLICT", "The uid is in use"));
      // Other signals are ignored until admission. The hello sent then makes the members present
      // introduce themselves.
      return;
    }
    switch (message.type) {
      case "claim":
        if (message.uid === stay.uid) this.#send({ type: "taken" }, from);
        break;
      // A newcomer's hello is answered with a here. The newcomer does not know that sender yet and
      // replies with its own here, which meets a known member and ends the exchange.
      case "hello":
      case "here":
        // A link's offer must find its sender known, so a stranger is answered before the link is made.
        if (message.type === "hello" || !this.#members.has(from)) this.#announce("here", from);
        // A new member starts with both tracks off, so its first states are reported as fresh
        // publications.
        this.#follow(this.#members.get(from) ?? this.#admit(from, message.uid), message.tracks);
        break;
      case "bye":
        this.#drop(from);
        break;
      case "taken":
        break;
      default:
        this.#members.get(from)?.link.receive(message);
    }
  }

  #admit(id: string, uid: RtcUid): Member {
    const link = new PeerLink({
      offers: this.#id < id,
      send: (message) => this.#send(message, id),
      ownTrack: (kind) => this.#published[kind]?.getMediaStreamTrack() ?? null,
      // A link that was dropped or replaced may still report its loss, and must not take down its
      // successor.
      onLost: () => this.#members.get(id)?.link === link && this.#seekAgain(id),
    });
    const member = new Member(uid, link);
    // Stored before the event, so that a listener finds the member in remoteUsers.
    this.#members.set(id, member);
    this.#emit("user-joined", member);
    return member;
  }

  #follow(member: Member, tracks: PublishedTracks) {
    const before = member.tracks;
    // Listeners may subscribe during the events below, and Member.subscribe checks these new
    // states.
    member.tracks = tracks;
    // From "off" to "on" emits user-published, then unmute. From "on" to "muted" emits only mute.
    // From "on" to "off" ends the subscription and emits user-unpublished, then mute.
    for (const kind of MEDIA_KINDS.filter((each) => tracks[each] !== before[each])) {
      if (before[kind] === "off") this.#emit("user-published", member, kind);
      if (tracks[kind] === "off") {
        member.unsubscribe(kind);
        this.#emit("user-unpublished", member, kind);
      }
      this.#emit("user-info-updated", member.uid, `${tracks[kind] === "on" ? "unmute" : "mute"}-${kind}`);
    }
  }

  /** The other side may only be asleep. The real service, too, brings it back by itself. */
  #seekAgain(id: string) {
    // Both sides must forget each other first: a here from a known member would only update its
    // tracks and build no new link.
    this.#drop(id);
    this.#send({ type: "bye" }, id);
    this.#announce("hello", id);
  }

  #drop(id: string) {
    const member = this.#members.get(id);
    if (!member) return;
    // Removed before closing, so that a loss reported by the closing link finds no member to seek
    // again.
    this.#members.delete(id);
    member.close();
    this.#emit("user-left", member);
  }
}
