import type { IAgoraRTCClient, IAgoraRTCRemoteUser, ILocalTrack } from "agora-rtc-sdk-ng";
import type { MediaKind, RtcEngine } from "./port";

/** Without its overloads the client fits the port: it is only handed tracks and users that this engine made. */
interface AgoraClient extends Omit<IAgoraRTCClient, "publish" | "unpublish" | "subscribe"> {
  publish(tracks: ILocalTrack[]): Promise<void>;
  unpublish(tracks: ILocalTrack[]): Promise<void>;
  subscribe(user: IAgoraRTCRemoteUser, kind: MediaKind): Promise<unknown>;
}

const WARNINGS_AND_ERRORS = 2;

/**
 * A device that was asleep for longer than its token lasts is not let in again, and the library calls that no expiry: the
 * others' pictures would just stand still.
 */
function tellWhenPutOut(client: IAgoraRTCClient) {
  client.on("connection-state-change", (state, before) => {
    const wasIn = before === "CONNECTED" || before === "RECONNECTING";
    if (state !== "DISCONNECTED" || !wasIn) return;
    for (const tell of client.getListeners("token-privilege-did-expire")) tell();
  });
}

/**
 * The library is a file of its own, which keeps its name from release to release. So an open tab, whose other files may be
 * gone, still finds it when a call comes.
 */
export async function loadAgoraEngine(onSoundRefused: () => void): Promise<RtcEngine> {
  const { default: AgoraRTC } = await import("agora-rtc-sdk-ng");
  AgoraRTC.disableLogUpload();
  AgoraRTC.setLogLevel(WARNINGS_AND_ERRORS);
  AgoraRTC.onAutoplayFailed = onSoundRefused;
  return {
    createClient(mode): AgoraClient {
      const client = AgoraRTC.createClient({ mode, codec: "vp8" });
      tellWhenPutOut(client);
      return client;
    },
    createMicrophoneAudioTrack: () => AgoraRTC.createMicrophoneAudioTrack(),
    createCustomAudioTrack: (mediaStreamTrack) => AgoraRTC.createCustomAudioTrack({ mediaStreamTrack }),
    createCameraVideoTrack: () => AgoraRTC.createCameraVideoTrack(),
  };
}
