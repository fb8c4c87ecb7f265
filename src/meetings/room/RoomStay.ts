import { coalesce } from "@/core/async/coalesce";
import { observable } from "@/core/async/observable";
import { startPoll } from "@/core/async/poll";
import { withTimeout } from "@/core/async/withTimeout";
import { failureCode } from "@/core/backend/failureCode";
import { keepTokenFresh } from "@/core/rtc/keepTokenFresh";
import { loadRtcEngine } from "@/core/rtc/loadRtcEngine";
import { canCapture, stopMediaStream } from "@/platform/microphone/capture";
import type { LocalTrack, RtcClient, RtcEngine, RtcUid, VideoTrack } from "@/platform/rtc/port";
import { type Attendee, type JoinGrant, joinSession, leaveSeat, readSeatNames, renewSeat } from "./api";
import { followPeers, type Peer } from "./peers";
import { seatKeyOf } from "./seatKey";

const SEAT_RENEWAL_MS = 30_000;
const SEAT_FREED_MS = 3000;
const NAMING_DELAY_MS = 300;
const RTC_JOIN_MS = 15_000;
const SEAT_LOST = [
  "CAPACITY_EXCEEDED",
  "SESSION_NOT_AVAILABLE",
  "JOINED_ELSEWHERE",
  "NO_GUEST_SEAT",
  "blocked_by_recipient",
];

type SeatName = Awaited<ReturnType<typeof readSeatNames>>[number];

interface StayView {
  peers: Peer[];
  /** Of the peers, for a member. */
  names: ReadonlyMap<RtcUid, SeatName>;
  /** Null for a device that could not be opened. */
  microphone: LocalTrack | null;
  camera: (LocalTrack & VideoTrack) | null;
  micOn: boolean;
  cameraOn: boolean;
  /** What the others hear of the user; null while muted. */
  voice: MediaStreamTrack | null;
}

const warn = (what: string) => (error: unknown) => {
  console.warn(`[meetings/room] ${what}:`, error);
  return null;
};

/** One prompt for both devices, instead of one for each track. */
async function askForDevices() {
  if (!canCapture()) return;
  stopMediaStream(await navigator.mediaDevices.getUserMedia({ audio: true, video: true }).catch(() => null));
}

/** One stay in a session's media room: a seat, a client and, for a member, their devices. It enters once. */
export class RoomStay {
  readonly view = observable<StayView>({
    peers: [],
    names: new Map(),
    microphone: null,
    camera: null,
    micOn: true,
    cameraOn: true,
    voice: null,
  });
  // A tab's stays share the key of their seat, so an earlier one must not free it late.
  static #latest: RoomStay;
  static #seatFreed: Promise<unknown> = Promise.resolve();

  readonly #sessionId: string;
  readonly #attendee: Attendee;
  readonly #takesOver: boolean;
  readonly #seatKey: string;
  readonly #releases: (() => void)[] = [];
  #onLost: (cause: unknown) => void = () => {};
  #over = false;

  constructor(sessionId: string, attendee: Attendee, takesOver: boolean) {
    this.#sessionId = sessionId;
    this.#attendee = attendee;
    this.#takesOver = takesOver;
    this.#seatKey = seatKeyOf(sessionId, attendee.userId);
    RoomStay.#latest = this;
  }

  /** `onLost` reports that the seat or the token could not be kept. After a failure, call `leave`. */
  async enter(onLost: (cause: unknown) => void): Promise<JoinGrant> {
    this.#onLost = onLost;
    const publishes = this.#attendee.userId !== null;
    if (publishes) await askForDevices();
    const grant = await this.#takeSeat();
    const engine = await loadRtcEngine(grant.app_id);
    const client = await this.#connect(engine, grant);
    if (publishes) await this.#publish(engine, client);
    return grant;
  }

  leave() {
    this.#over = true;
    for (const release of this.#releases.splice(0).reverse()) release();
  }

  readonly toggleMic = async () => {
    const { microphone, micOn } = this.view.get();
    if (!microphone) return;
    this.#update({ micOn: !micOn, voice: null });
    await microphone.setEnabled(!micOn).catch(warn("the microphone was not switched"));
    // The vendor opens the device anew, so the source is known only now.
    if (this.view.get().micOn) this.#update({ voice: microphone.getMediaStreamTrack() });
  };

  readonly toggleCamera = () => {
    const { camera, cameraOn } = this.view.get();
    if (!camera) return;
    this.#update({ cameraOn: !cameraOn });
    camera.setEnabled(!cameraOn).catch(warn("the camera was not switched"));
  };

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

  async #takeSeat() {
    await withTimeout(RoomStay.#seatFreed, SEAT_FREED_MS, null);
    this.#assertOpen();
    const entry = { seat_key: this.#seatKey, takes_over: this.#takesOver };
    const grant = await joinSession(this.#sessionId, this.#attendee, entry);
    this.#hold(() => {
      if (RoomStay.#latest !== this) return;
      RoomStay.#seatFreed = leaveSeat(this.#seatKey).catch(warn("the seat was not freed"));
    });
    this.#hold(startPoll(() => renewSeat(this.#seatKey).catch(this.#reportLoss), SEAT_RENEWAL_MS));
    return grant;
  }

  readonly #reportLoss = (error: unknown) => {
    if (!SEAT_LOST.includes(failureCode(error) ?? "")) throw error;
    this.#onLost(error);
  };

  /** Asking who has come in also tells whether it was the user, on another device. */
  async #nameNewcomers() {
    const { peers, names } = this.view.get();
    const newcomers = peers.map(({ uid }) => Number(uid)).filter((uid) => !names.has(uid));
    if (newcomers.length === 0) return;
    const seats = await readSeatNames(this.#seatKey, newcomers);
    this.#update({ names: new Map([...names, ...seats.map((seat) => [seat.uid, seat] as const)]) });
  }

  async #connect(engine: RtcEngine, grant: JoinGrant) {
    const client = engine.createClient("rtc");
    this.#hold(() => {
      client.removeAllListeners();
      client.leave().catch(warn("leaving failed"));
    });
    const naming = coalesce(
      () => this.#nameNewcomers().catch(this.#reportLoss).catch(warn("the newcomers were not named")),
      NAMING_DELAY_MS,
    );
    this.#hold(naming.cancel);
    followPeers(client, (peers) => {
      this.#update({ peers });
      // A guest's pictures have no labels.
      if (this.#attendee.userId) naming.request();
    });
    client.on("token-privilege-did-expire", () => this.#onLost(new Error("The token has expired")));
    keepTokenFresh(client, async () => {
      // Asking would take the seat again.
      this.#assertOpen();
      return (await joinSession(this.#sessionId, this.#attendee, { seat_key: this.#seatKey })).token;
    });

    const joining = client.join(grant.app_id, grant.vendor_room_id, grant.token, grant.uid);
    if ((await withTimeout(joining, RTC_JOIN_MS, "late")) === "late")
      throw new Error("AGORA_JOIN_TIMEOUT_15s");
    return client;
  }

  async #openDevice<Track extends LocalTrack>(open: () => Promise<Track>) {
    this.#assertOpen();
    const track = await open().catch(warn("a device could not be opened"));
    this.#hold(() => track?.close());
    return track;
  }

  async #publish(engine: RtcEngine, client: RtcClient) {
    const microphone = await this.#openDevice(() => engine.createMicrophoneAudioTrack());
    const camera = await this.#openDevice(() => engine.createCameraVideoTrack());
    this.#update({ microphone, camera, voice: microphone?.getMediaStreamTrack() ?? null });
    const tracks = [microphone, camera].filter((track) => track !== null);
    if (tracks.length > 0) await client.publish(tracks).catch(warn("publishing failed"));
  }
}
