/*
 * Pairs one remote client's link with the track states it last announced, and wraps arriving media
 * for playback. Those states decide whether a subscription takes effect. Closing the member stops
 * both players before the link goes.
 */
import type { MediaKind, RemoteUser, RtcUid } from "../port";
import type { PeerLink } from "./PeerLink";
import type { PublishedTracks } from "./signals";
import { PlayableTrack } from "./tracks";

/** Another client in the room. */
export class Member implements RemoteUser {
  readonly uid: RtcUid;
  readonly link: PeerLink;
  tracks: PublishedTracks = { audio: "off", video: "off" };
  #subscribed: Partial<Record<MediaKind, PlayableTrack>> = {};

  constructor(uid: RtcUid, link: PeerLink) {
    this.uid = uid;
    this.link = link;
  }

  get audioTrack() {
    return this.#subscribed.audio;
  }

  get videoTrack() {
    return this.#subscribed.video;
  }

  get hasAudio() {
    return this.tracks.audio !== "off";
  }

  get hasVideo() {
    return this.tracks.video !== "off";
  }

  async subscribe(kind: MediaKind) {
    const source = await this.link.incomingTrack(kind);
    // The wait for media can outlast the publication, so the state is read after it. A repeated
    // subscribe keeps the player that exists.
    if (this.tracks[kind] !== "off") this.#subscribed[kind] ??= new PlayableTrack(source);
  }

  unsubscribe(kind: MediaKind) {
    this.#subscribed[kind]?.stop();
    this.#subscribed[kind] = undefined;
  }

  close() {
    this.unsubscribe("audio");
    this.unsubscribe("video");
    this.link.close();
  }
}
