import { requestRoomToken } from "@/calls/room/api";
import { unwrap } from "@/core/backend/outcome";
import { OwnDevices } from "@/core/onAir/OwnDevices";
import type { Visit } from "@/core/onAir/visit";
import { joinInTime } from "@/core/rtc/joinInTime";
import { keepTokenFresh } from "@/core/rtc/keepTokenFresh";
import { loadRtcEngine } from "@/core/rtc/loadRtcEngine";
import { followPeers } from "@/meetings/room/peers";
import { keepScreenOn } from "@/platform/keepScreenOn";
import type { RtcClient, RtcEngine, RtcRole, VideoTrack } from "@/platform/rtc/port";

const HIGHEST_UID = 1_000_000;
export const JOIN_FAILED = "加入直播失败";

/** What the host's devices send, without the one on which this runs. */
export interface Remote {
  picture: VideoTrack | null;
  isOnAir: boolean;
}

interface Callbacks {
  onRemote(remote: Remote): void;
  /** The client is out of the channel, because its token could not be renewed. */
  onLost(): void;
}

const warn = (error: unknown) => console.warn("[live/liveRoom] the media service refused:", error);

/** One connection to a live room's channel. It joins once; `leave` is safe at any moment, and final. */
export class LiveRtcClient {
  #joined: { engine: RtcEngine; client: RtcClient } | null = null;
  #devices: OwnDevices | null = null;
  #stopRenewing = () => {};
  readonly #letScreenSleep = keepScreenOn();
  #hasLeft = false;

  async join(channel: string, role: RtcRole, { onRemote, onLost }: Callbacks) {
    const uid = 1 + Math.floor(Math.random() * HIGHEST_UID);
    const { data: ticket } = await requestRoomToken(channel, uid);
    if (!ticket) throw new Error("无法获取 Agora token");
    const engine = await loadRtcEngine(ticket.app_id);
    this.#assertPresent();

    const client = engine.createClient("live");
    this.#joined = { engine, client };
    // After a reload the host is there twice for a while, and the later one has the picture.
    followPeers(client, (peers) =>
      onRemote({
        picture: peers.findLast((peer) => peer.video)?.video ?? null,
        isOnAir: peers.some((peer) => peer.video || peer.hasAudio),
      }),
    );
    client.on("token-privilege-did-expire", onLost);
    this.#stopRenewing = keepTokenFresh(
      client,
      async () => (await unwrap(requestRoomToken(channel, uid))).token,
    );

    await client.setClientRole(role);
    this.#assertPresent();
    await joinInTime(client, ticket.app_id, channel, ticket.token, uid).catch((error) => {
      warn(error);
      throw new Error(JOIN_FAILED);
    });
    this.#assertPresent();
  }

  /** Sends what the host wishes, now and later. Gives what the viewers get of it. */
  publishLocal({ wishes }: Visit) {
    if (!this.#joined) throw new Error("not joined");
    this.#devices = new OwnDevices(this.#joined.engine, this.#joined.client, wishes);
    return this.#devices.view;
  }

  leave() {
    this.#hasLeft = true;
    this.#stopRenewing();
    this.#letScreenSleep();
    this.#devices?.close();
    this.#joined?.client.removeAllListeners();
    this.#joined?.client.leave().catch(warn);
    this.#joined = this.#devices = null;
  }

  #assertPresent() {
    if (this.#hasLeft) throw new Error("The room has been left");
  }
}
