import { requestRoomToken } from "@/calls/room/api";
import { unwrap } from "@/core/backend/outcome";
import { keepTokenFresh } from "@/core/rtc/keepTokenFresh";
import { loadRtcEngine } from "@/core/rtc/loadRtcEngine";
import { followPeers } from "@/meetings/room/peers";
import type { LocalTrack, RtcClient, RtcEngine, RtcRole, VideoTrack } from "@/platform/rtc/port";

const HIGHEST_UID = 1_000_000;

interface Callbacks {
  onRemoteVideo(track: VideoTrack | null): void;
  /** The client is out of the channel, because its token could not be renewed. */
  onLost(): void;
}

const warn = (error: unknown) => console.warn("[live/liveRoom] the media service refused:", error);

/** One visit's connection to a live room's channel. It joins once; `leave` is safe at any moment, and final. */
export class LiveRtcClient {
  #joined: { engine: RtcEngine; client: RtcClient } | null = null;
  #localAudio: LocalTrack | null = null;
  #localVideo: LocalTrack | null = null;
  #hasLeft = false;

  async join(channel: string, role: RtcRole, { onRemoteVideo, onLost }: Callbacks) {
    const uid = 1 + Math.floor(Math.random() * HIGHEST_UID);
    const { data: ticket } = await requestRoomToken(channel, uid);
    if (!ticket) throw new Error("无法获取 Agora token");
    const engine = await loadRtcEngine(ticket.app_id);
    this.#assertPresent();

    const client = engine.createClient("live");
    this.#joined = { engine, client };
    // After a reload the host is there twice for a while, and the later one has the picture.
    followPeers(client, (peers) => onRemoteVideo(peers.findLast((peer) => peer.video)?.video ?? null));
    client.on("token-privilege-did-expire", onLost);
    keepTokenFresh(client, async () => (await unwrap(requestRoomToken(channel, uid))).token);

    await client.setClientRole(role);
    this.#assertPresent();
    await client.join(ticket.app_id, channel, ticket.token, uid);
  }

  /** Opens the microphone and the camera and sends both. Gives the host's own picture. */
  async publishLocal(): Promise<VideoTrack> {
    if (!this.#joined) throw new Error("not joined");
    const { engine, client } = this.#joined;
    const microphone = this.#keep(await engine.createMicrophoneAudioTrack());
    this.#localAudio = microphone;
    const camera = this.#keep(await engine.createCameraVideoTrack());
    this.#localVideo = camera;
    await client.publish([microphone, camera]);
    return camera;
  }

  setMuted(muted: boolean) {
    this.#localAudio?.setEnabled(!muted).catch(warn);
  }

  setVideoOn(on: boolean) {
    this.#localVideo?.setEnabled(on).catch(warn);
  }

  leave() {
    this.#hasLeft = true;
    this.#localAudio?.close();
    this.#localVideo?.close();
    this.#joined?.client.removeAllListeners();
    this.#joined?.client.leave().catch(warn);
    this.#joined = this.#localAudio = this.#localVideo = null;
  }

  #assertPresent() {
    if (this.#hasLeft) throw new Error("The room has been left");
  }

  /** The permission prompt may be answered long after the page has gone. */
  #keep<Track extends LocalTrack>(track: Track) {
    if (this.#hasLeft) track.close();
    this.#assertPresent();
    return track;
  }
}
