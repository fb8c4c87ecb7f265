import type { LocalTrack, RtcClient } from "@/platform/rtc/port";

interface SentDeviceOptions<Track> {
  client: Pick<RtcClient, "publish" | "unpublish">;
  open: () => Promise<Track>;
  /** What the others get of it now. */
  onChange: (track: Track | null) => void;
  /** It is wanted, and cannot be had. It is then no longer wanted. */
  onMissing: (error: unknown) => void;
}

/** A microphone or a camera in one connection: open and sent for exactly as long as it is wanted. */
export class SentDevice<Track extends LocalTrack> {
  readonly #options: SentDeviceOptions<Track>;
  #isWanted = false;
  #isClosed = false;
  #track: Track | null = null;
  #turn: Promise<unknown> = Promise.resolve();

  constructor(options: SentDeviceOptions<Track>) {
    this.#options = options;
  }

  /** Settles once it is so, or is known to be impossible. Never rejects. */
  async want(isWanted: boolean) {
    this.#isWanted = isWanted && !this.#isClosed;
    const source = this.#track?.getMediaStreamTrack();
    if (!isWanted) this.#release();
    // One that the system keeps silent is as good as unplugged, also for the recognition that listens to it.
    else if (source?.muted) source.dispatchEvent(new Event("ended"));
    this.#turn = this.#turn.then(() => this.#open());
    await this.#turn;
  }

  /** For good, with the connection, which takes back whatever was sent. */
  close() {
    this.#isClosed = true;
    this.#isWanted = false;
    this.#track?.close();
    this.#track = null;
  }

  async #open() {
    if (!this.#isWanted || this.#track) return;
    try {
      const track = await this.#options.open();
      // The permission prompt may be answered long after the wish has gone.
      if (!this.#isWanted) return track.close();
      this.#track = track;
      // An unplugged device ends its track, and the next one steps in. Whatever closes the track itself is silent.
      const source = track.getMediaStreamTrack();
      source.addEventListener("ended", () => this.#replace(track));
      // A telephone call or a key silences the microphone, also from the start. The system gives it back afterwards, though
      // not always.
      const follow = () => this.#track === track && this.#options.onChange(source.muted ? null : track);
      source.addEventListener("mute", follow);
      source.addEventListener("unmute", follow);
      await this.#options.client.publish([track]);
      follow();
    } catch (error) {
      this.#release();
      if (!this.#isWanted) return;
      this.#isWanted = false;
      this.#options.onMissing(error);
    }
  }

  #replace(lost: Track) {
    if (this.#track !== lost) return;
    this.#release();
    void this.want(true);
  }

  /** The device is off at once, whatever the service makes of it. */
  #release() {
    const track = this.#track;
    if (!track) return;
    this.#track = null;
    track.getMediaStreamTrack().stop();
    this.#options.onChange(null);
    this.#turn = this.#turn
      .then(() => this.#options.client.unpublish([track]))
      .catch((error) => console.warn("[core/onAir] a track was not taken back:", error))
      .then(() => track.close());
  }
}
