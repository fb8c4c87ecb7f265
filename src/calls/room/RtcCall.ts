/*
 * Carries the media of a call and reports its progress through view, which the screen reads. join
 * fetches a ticket, enters the room, opens the microphone and then the camera, and stays in
 * "calling" until a peer is found there or one of their tracks arrives. What it acquires on the
 * way leaves an undo step in #releases, and #finish, the common way out for hang-up and failure,
 * runs them. Since a hang-up can come during a wait, #over is checked again afterwards, and later
 * changes to the view are dropped.
 */
import { toast } from "sonner";
import { delay } from "@/core/async/delay";
import { observable } from "@/core/async/observable";
import { explainFailure } from "@/core/backend/explainFailure";
import { BackendError, unwrap } from "@/core/backend/outcome";
import { pickText } from "@/core/language/text";
import { SentDevice } from "@/core/onAir/SentDevice";
import { joinInTime } from "@/core/rtc/joinInTime";
import { keepTokenFresh } from "@/core/rtc/keepTokenFresh";
import { tellOfLostLine } from "@/core/rtc/tellOfLostLine";
import { setSharedMicTrack } from "@/core/voice/sharedMic";
import { liveAudioTracks, stopMediaStream } from "@/platform/microphone/capture";
import type {
  AudioTrack,
  LocalAudioTrack,
  LocalVideoTrack,
  MediaKind,
  RemoteUser,
  RtcClient,
  RtcEngine,
  VideoTrack,
} from "@/platform/rtc/port";
import type { CallMode } from "../signalling/callRow";
import type { requestRoomToken } from "./api";
import { nextCallUid } from "./callUid";
import { deviceFailures, notConnected, refusals, textRule, unheard, unseen } from "./texts";

const JOIN_ATTEMPTS = 3;
const REJOIN_DELAY_MS = 400;
const OFFLINE_AFTER_MS = 30_000;
const OFFLINE_NOTICE = "对方不在线 / User offline";

export type RtcCallState = "idle" | "calling" | "connected" | "disconnected" | "error";

export interface RoomView {
  state: RtcCallState;
  /** In epoch milliseconds. */
  connectedAt: number | null;
  localVideoTrack: LocalVideoTrack | null;
  remoteVideoTrack: VideoTrack | null;
  muted: boolean;
  videoEnabled: boolean;
  /** The peer's own voice, from 0 to 100. */
  remoteVolume: number;
  /** Why the call failed, or that nobody seems to be there. */
  errorMsg: string | null;
}

interface RoomServices {
  requestToken: typeof requestRoomToken;
  loadEngine: (appId: string) => Promise<RtcEngine>;
}

const codeOf = (error: unknown) => (error instanceof Object && "code" in error ? String(error.code) : "");

/** The media service's own words are for developers, and stand in the log. */
function explainRtcFailure(error: unknown): string {
  // A backend refusal has words of its own. Other errors are looked up by code, so a third
  // UID_CONFLICT, which has no entry, ends as notConnected.
  if (error instanceof BackendError) return explainFailure(error, refusals);
  return pickText(deviceFailures[codeOf(error)] ?? notConnected, textRule);
}

/** The media of one call. It owns the microphone stream that it is given, and joins one room once. */
export class RtcCall {
  readonly view;
  readonly #services: RoomServices;
  readonly #micStream: MediaStream | null;
  readonly #releases: (() => void)[] = [];
  #devices: { microphone: SentDevice<LocalAudioTrack>; camera: SentDevice<LocalVideoTrack> } | null = null;
  #microphone: LocalAudioTrack | null = null;
  #remoteAudioTrack: AudioTrack | null = null;
  #offlineTimer: ReturnType<typeof setTimeout> | undefined;
  #over = false;

  constructor(
    services: RoomServices,
    { micStream, remoteVolume }: { micStream: MediaStream | null; remoteVolume: number },
  ) {
    this.#services = services;
    this.#micStream = micStream;
    this.view = observable<RoomView>({
      state: "idle",
      connectedAt: null,
      localVideoTrack: null,
      remoteVideoTrack: null,
      muted: false,
      videoEnabled: true,
      remoteVolume,
      errorMsg: null,
    });
  }

  /** Never rejects: a failure is the state "error". */
  async join(room: string, mode: CallMode, uid: number) {
    this.#update({ state: "calling" });
    try {
      const { engine, client } = await this.#enter(room, uid);
      const { microphone, camera } = this.#sendDevices(engine, client);
      await microphone.want(true);
      this.#assertOpen();
      // Not awaited, so that a slow camera does not hold up the connection. videoEnabled is read
      // only now because the user may have switched it while joining.
      void camera.want(mode === "video" && this.view.get().videoEnabled);
      if (client.remoteUsers.length > 0) this.#connect();
      else
        this.#offlineTimer = setTimeout(() => this.#update({ errorMsg: OFFLINE_NOTICE }), OFFLINE_AFTER_MS);
    } catch (error) {
      // After a hang-up this changes nothing, so the error thrown by #assertOpen does not turn
      // "disconnected" into "error".
      this.#fail(error);
    }
  }

  leave() {
    this.#finish({ state: "disconnected" });
  }

  toggleMute() {
    this.#update({ muted: !this.view.get().muted });
    this.#applyMute();
    // There may be one again, after it was lost.
    void this.#devices?.microphone.want(true);
  }

  /**
   * Before the devices exist only the view changes, and join reads it later.
   */
  toggleVideo() {
    const videoEnabled = !this.view.get().videoEnabled;
    this.#update({ videoEnabled });
    void this.#devices?.camera.want(videoEnabled);
  }

  setRemoteAudioVolume(volume: number) {
    // Rounds first, then clamps: 130.4 becomes 130 and then 100, and -3 becomes 0.
    const remoteVolume = Math.min(100, Math.max(0, Math.round(volume)));
    this.#update({ remoteVolume });
    try {
      // Without a track the volume is still kept in the view, and #receive applies it when one
      // comes.
      this.#remoteAudioTrack?.setVolume(remoteVolume);
    } catch (error) {
      console.warn("[calls/room] the volume was not set:", error);
    }
  }

  #update(change: Partial<RoomView>) {
    // A late callback must not overwrite the outcome that #finish has written.
    if (!this.#over) this.view.set({ ...this.view.get(), ...change });
  }

  #assertOpen() {
    if (this.#over) throw new Error("The call has ended");
  }

  /** What arrives after the call has ended is released at once, and stops the join. */
  #hold(release: () => void) {
    if (this.#over) release();
    this.#assertOpen();
    this.#releases.push(release);
  }

  async #fetchTicket(room: string, uid: number) {
    const ticket = await unwrap(this.#services.requestToken(room, uid));
    this.#assertOpen();
    return ticket;
  }

  async #enter(room: string, firstUid: number) {
    let uid = firstUid;
    let ticket = await this.#fetchTicket(room, uid);
    const engine = await this.#services.loadEngine(ticket.app_id);
    const client = this.#createClient(engine);
    // The closure reads uid at renewal time, so after a replacement the new token is for the uid
    // in use.
    this.#hold(keepTokenFresh(client, async () => (await this.#fetchTicket(room, uid)).token));
    for (let attempt = 1; ; attempt++) {
      this.#assertOpen();
      try {
        await joinInTime(client, ticket.app_id, room, ticket.token, uid);
        return { engine, client };
      } catch (error) {
        // A conflict on attempt 1 or 2 leads to another uid and a ticket requested for it. A
        // conflict on attempt 3, or a different error on any attempt, ends the join.
        if (codeOf(error) !== "UID_CONFLICT" || attempt === JOIN_ATTEMPTS) throw error;
      }
      uid = nextCallUid(uid);
      ticket = await this.#fetchTicket(room, uid);
      await delay(REJOIN_DELAY_MS);
    }
  }

  #createClient(engine: RtcEngine) {
    const client = engine.createClient("rtc");
    // Registered before the listeners, so a call that ended while the engine was loading goes no
    // further than this. On release the listeners are removed first, so that leaving sets off none
    // of them.
    this.#hold(() => {
      client.removeAllListeners();
      client.leave().catch((error) => console.warn("[calls/room] leaving failed:", error));
    });
    client.on("user-published", (user, kind) => {
      this.#receive(client, user, kind).catch((error) =>
        console.warn("[calls/room] a track was not received:", error),
      );
    });
    client.on("user-unpublished", (_user, kind) => {
      if (kind === "audio") this.#remoteAudioTrack = null;
      else this.#update({ remoteVideoTrack: null });
    });
    client.on("user-left", () => this.leave());
    client.on("token-privilege-did-expire", () => this.leave());
    this.#hold(tellOfLostLine(client));
    return client;
  }

  #sendDevices(engine: RtcEngine, client: RtcClient) {
    this.#assertOpen();
    const microphone = new SentDevice({
      client,
      open: () => this.#openMicrophone(engine),
      onChange: (track) => this.#update({ errorMsg: track ? null : pickText(unheard, textRule) }),
      onMissing: (error) => {
        // A call cannot begin without one, and goes on when it is lost.
        if (this.view.get().state === "calling") return this.#fail(error);
        this.#update({ errorMsg: pickText(unheard, textRule) });
      },
    });
    const camera = new SentDevice({
      client,
      open: () => engine.createCameraVideoTrack(),
      onChange: (localVideoTrack) => this.#update({ localVideoTrack }),
      onMissing: (error) => {
        console.warn("[calls/room] the call goes on without a camera:", error);
        // Turned off in the view, so the next toggleVideo makes it true and asks for the camera
        // again.
        this.#update({ videoEnabled: false });
        toast(pickText(unseen, textRule));
      },
    });
    this.#hold(() => {
      setSharedMicTrack(null);
      microphone.close();
      camera.close();
    });
    this.#devices = { microphone, camera };
    return this.#devices;
  }

  async #openMicrophone(engine: RtcEngine) {
    // Uses the stream given to the constructor while it has a live track; otherwise the engine
    // opens a microphone.
    const [source] = liveAudioTracks(this.#micStream);
    const microphone = source
      ? engine.createCustomAudioTrack(source)
      : await engine.createMicrophoneAudioTrack();
    // #finish has already withdrawn the shared track, and sharing this one would undo that.
    if (this.#over) return microphone;
    this.#microphone = microphone;
    setSharedMicTrack(microphone.getMediaStreamTrack());
    // Done before the track is handed over for sending, so it starts silent while the call is
    // still "calling" or the user is muted.
    this.#applyMute();
    return microphone;
  }

  async #receive(client: RtcClient, user: RemoteUser, kind: MediaKind) {
    await client.subscribe(user, kind);
    if (this.#over) return;
    if (kind === "video") this.#update({ remoteVideoTrack: user.videoTrack ?? null });
    else {
      this.#remoteAudioTrack = user.audioTrack ?? null;
      // Set before play, so the voice does not start at another volume than the view shows.
      this.setRemoteAudioVolume(this.view.get().remoteVolume);
      this.#remoteAudioTrack?.play();
    }
    this.#connect();
  }

  #connect() {
    clearTimeout(this.#offlineTimer);
    // Further tracks of the peer lead here again, and connectedAt must keep the time of the first.
    if (this.view.get().state === "connected") return;
    // This muted is the browser's sign that the source delivers no sound, not the user's choice in
    // view.muted.
    const isSilenced = this.#microphone?.getMediaStreamTrack().muted;
    const errorMsg = isSilenced ? pickText(unheard, textRule) : null;
    this.#update({ state: "connected", connectedAt: Date.now(), errorMsg });
    // Must follow the update, as #applyMute reads the state from the view.
    this.#applyMute();
  }

  /** The one place that opens the microphone: only to a peer, and never against the user's mute. */
  #applyMute() {
    if (!this.#microphone) return;
    const { muted, state } = this.view.get();
    const silent = muted || state !== "connected";
    // Recognition reads the track itself, and must not wait for the service, which may refuse.
    this.#microphone.getMediaStreamTrack().enabled = !silent;
    this.#microphone
      .setMuted(silent)
      .catch((error) => console.warn("[calls/room] the microphone was not switched:", error));
  }

  #fail(error: unknown) {
    if (!this.#over) console.warn("[calls/room] joining failed:", error);
    this.#finish({ state: "error", errorMsg: explainRtcFailure(error) });
  }

  #finish(outcome: Partial<RoomView>) {
    if (this.#over) return;
    // Set before the releases run, so that a release which leads back here returns at once.
    this.#over = true;
    clearTimeout(this.#offlineTimer);
    stopMediaStream(this.#micStream);
    for (const release of this.#releases.splice(0)) release();
    this.#microphone = null;
    this.#remoteAudioTrack = null;
    // Written directly, since #update now refuses. The outcome comes last and wins; an errorMsg
    // already shown stays when a hang-up brings none.
    this.view.set({ ...this.view.get(), localVideoTrack: null, remoteVideoTrack: null, ...outcome });
  }
}
