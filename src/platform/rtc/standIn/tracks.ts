/*
 * Plays media tracks through elements it creates, and adds muting and device release for the
 * user's own. A PlayableTrack has at most one player at a time, and its volume outlives that
 * player. An OwnTrack reports a mute through onChange, which lets the publishing client announce
 * the new state.
 */
import type { AudioTrack, LocalAudioTrack, MediaKind } from "../port";
import type { TrackState } from "./signals";

/** A track of either kind, played through a media element. */
export class PlayableTrack implements AudioTrack {
  static onSoundRefused = () => {};
  readonly #source: MediaStreamTrack;
  #player: HTMLMediaElement | null = null;
  #volume = 1;

  constructor(source: MediaStreamTrack) {
    this.#source = source;
  }

  getMediaStreamTrack() {
    return this.#source;
  }

  play(element?: HTMLElement) {
    this.stop();
    const player = this.#source.kind === "video" ? createPicture() : new Audio();
    player.srcObject = new MediaStream([this.#source]);
    player.volume = this.#volume;
    element?.append(player);
    this.#player = player;
    player.play().catch((error) => {
      // Stopping or replaying also rejects a pending play, so only the current player's failure
      // counts.
      if (this.#player !== player) return;
      console.warn("[platform/rtc] playback was refused:", error);
      if (error.name !== "NotAllowedError") return;
      // Browsers may refuse sound before a user gesture, so the next pointer release tries again,
      // unless the player has changed by then.
      addEventListener("pointerup", () => this.#player === player && this.play(), { once: true });
      PlayableTrack.onSoundRefused();
    });
  }

  stop() {
    if (!this.#player) return;
    this.#player.srcObject = null;
    this.#player.remove();
    this.#player = null;
  }

  setVolume(volume: number) {
    // Takes 0 to 100, where the element takes 0 to 1: 40 becomes 0.4.
    this.#volume = volume / 100;
    if (this.#player) this.#player.volume = this.#volume;
  }
}

function createPicture() {
  const picture = Object.assign(document.createElement("video"), { muted: true, playsInline: true });
  Object.assign(picture.style, { width: "100%", height: "100%", objectFit: "cover" });
  return picture;
}

/** A microphone or a camera. Its volume is that of its own playback only. */
export class OwnTrack extends PlayableTrack implements LocalAudioTrack {
  /** Set by the client that publishes it. */
  onChange = () => {};
  #muted = false;

  get kind(): MediaKind {
    return this.getMediaStreamTrack().kind === "audio" ? "audio" : "video";
  }

  get state(): TrackState {
    return this.#muted ? "muted" : "on";
  }

  async setMuted(muted: boolean) {
    this.#muted = muted;
    this.getMediaStreamTrack().enabled = !muted;
    // Called last, as the listener reads the new state.
    this.onChange();
  }

  close() {
    this.stop();
    // A stopped source cannot be restarted; a new capture is needed.
    this.getMediaStreamTrack().stop();
  }
}
