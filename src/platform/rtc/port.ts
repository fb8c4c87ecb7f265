// What calls, meetings and live rooms need of a real-time media service. It has the shape of the vendor's
// SDK, which therefore fits it without a wrapper.

export type MediaKind = "audio" | "video";
/** Either all in a room have numbers, or all have texts. */
export type RtcUid = number | string;

interface Track {
  /** Ends the playback, not the track. */
  stop(): void;
  getMediaStreamTrack(): MediaStreamTrack;
}

export interface VideoTrack extends Track {
  /** The picture fills the element. */
  play(element: HTMLElement): void;
}

export interface AudioTrack extends Track {
  play(): void;
  /** From 0 to 100. */
  setVolume(volume: number): void;
}

export interface LocalTrack extends Track {
  /** A muted track still counts as published. */
  setMuted(muted: boolean): Promise<void>;
  close(): void;
}

export type LocalAudioTrack = LocalTrack & AudioTrack;
export type LocalVideoTrack = LocalTrack & VideoTrack;

export interface RemoteUser {
  uid: RtcUid;
  /** The tracks are there once they are subscribed to. */
  audioTrack?: AudioTrack;
  videoTrack?: VideoTrack;
  hasAudio: boolean;
  hasVideo: boolean;
}

export interface RtcEvents {
  "user-joined": [user: RemoteUser];
  "user-left": [user: RemoteUser];
  "user-published": [user: RemoteUser, kind: MediaKind];
  "user-unpublished": [user: RemoteUser, kind: MediaKind];
  "user-info-updated": [uid: RtcUid, change: `${"mute" | "unmute"}-${MediaKind}`];
  /** "RECONNECTING" while the line is lost: the service tries by itself until it is back. */
  "connection-state-change": [state: string];
  /** Half a minute ahead. `keepTokenFresh` answers it. */
  "token-privilege-will-expire": [];
  /** The client is out of the room. */
  "token-privilege-did-expire": [];
}

export type RtcMode = "rtc" | "live";
export type RtcRole = "host" | "audience";

export interface RtcClient {
  readonly remoteUsers: RemoteUser[];
  on<Name extends keyof RtcEvents>(event: Name, listener: (...details: RtcEvents[Name]) => void): void;
  removeAllListeners(): void;
  /** In mode "live" only a host publishes, and a client starts as audience. */
  setClientRole(role: RtcRole): Promise<void>;
  /** Tries until it is in, or is told to leave. Fails with the `code` "UID_CONFLICT" when the uid is in use. */
  join(appId: string, room: string, token: string, uid: RtcUid): Promise<unknown>;
  renewToken(token: string): Promise<void>;
  publish(tracks: LocalTrack[]): Promise<void>;
  unpublish(tracks: LocalTrack[]): Promise<void>;
  subscribe(user: RemoteUser, kind: MediaKind): Promise<unknown>;
  /** Safe in any state. */
  leave(): Promise<void>;
}

export interface RtcEngine {
  createClient(mode: RtcMode): RtcClient;
  createMicrophoneAudioTrack(): Promise<LocalAudioTrack>;
  createCustomAudioTrack(source: MediaStreamTrack): LocalAudioTrack;
  createCameraVideoTrack(): Promise<LocalVideoTrack>;
}
