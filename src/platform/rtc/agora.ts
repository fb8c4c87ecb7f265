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
 * The library is a file of its own, which keeps its name from release to release. So an open tab, whose other files may be
 * gone, still finds it when a call comes.
 */
export async function loadAgoraEngine(onSoundRefused: () => void): Promise<RtcEngine> {
  const { default: AgoraRTC } = await import("agora-rtc-sdk-ng");
  AgoraRTC.disableLogUpload();
  AgoraRTC.setLogLevel(WARNINGS_AND_ERRORS);
  AgoraRTC.onAutoplayFailed = onSoundRefused;
  return {
    createClient: (mode): AgoraClient => AgoraRTC.createClient({ mode, codec: "vp8" }),
    createMicrophoneAudioTrack: () => AgoraRTC.createMicrophoneAudioTrack(),
    createCustomAudioTrack: (mediaStreamTrack) => AgoraRTC.createCustomAudioTrack({ mediaStreamTrack }),
    createCameraVideoTrack: () => AgoraRTC.createCameraVideoTrack(),
  };
}
