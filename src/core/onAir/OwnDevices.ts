/*
 * Turns the wishes of a visit into tracks sent over one connection, and reports the outcome in
 * `view`. Each change of the wishes is handed to two SentDevice objects, which open, publish and
 * release the tracks. Their callbacks write back into `view`, and a device that cannot be had also
 * has its wish switched off. The owner must call close() with the connection, or the subscriptions
 * go on.
 */
import { canCapture, stopMediaStream } from "@/platform/microphone/capture";
import type { LocalAudioTrack, LocalVideoTrack, RtcClient, RtcEngine } from "@/platform/rtc/port";
import { type Observable, observable } from "../async/observable";
import { tellOfLostLine } from "../rtc/tellOfLostLine";
import { SentDevice } from "./SentDevice";
import type { Wishes } from "./visit";

export interface OwnView {
  /** Null while the others do not hear the user. */
  microphone: LocalAudioTrack | null;
  camera: LocalVideoTrack | null;
  /** The devices that are wanted, and cannot be had. */
  missing: { microphone: boolean; camera: boolean };
}

export const NOTHING_SENT: OwnView = {
  microphone: null,
  camera: null,
  missing: { microphone: false, camera: false },
};

/** One prompt for both devices, instead of one for each. */
async function askForBoth() {
  if (!canCapture()) return;
  // Only the permission matters here, so the stream is stopped at once. After a refusal each
  // device still tries for itself and reports its own failure.
  stopMediaStream(await navigator.mediaDevices.getUserMedia({ audio: true, video: true }).catch(() => null));
}

/** What one connection to a room sends of its user: whatever they wish, and nothing else. */
export class OwnDevices {
  readonly view = observable(NOTHING_SENT);
  readonly #wishes: Observable<Wishes>;
  readonly #devices;
  readonly #stopFollowing;
  readonly #stopTelling;

  constructor(engine: RtcEngine, client: RtcClient, wishes: Observable<Wishes>) {
    this.#wishes = wishes;
    this.#stopTelling = tellOfLostLine(client);
    this.#devices = {
      microphone: new SentDevice({
        client,
        open: () => engine.createMicrophoneAudioTrack(),
        ...this.#reports("microphone"),
      }),
      camera: new SentDevice({
        client,
        open: () => engine.createCameraVideoTrack(),
        ...this.#reports("camera"),
      }),
    };
    const { microphone, camera } = wishes.get();
    const prompt = microphone && camera ? askForBoth() : Promise.resolve();
    void prompt.then(() => this.#follow());
    // Changes wait for the prompt too, so no device asks for itself while that is open.
    this.#stopFollowing = wishes.subscribe(() => void prompt.then(() => this.#follow()));
  }

  close() {
    this.#stopFollowing();
    this.#stopTelling();
    this.#devices.microphone.close();
    this.#devices.camera.close();
  }

  #follow() {
    // Read now rather than when the change came: a device switched off during the prompt is never
    // opened.
    const { microphone, camera } = this.#wishes.get();
    void this.#devices.microphone.want(microphone);
    void this.#devices.camera.want(camera);
  }

  #reports(device: keyof Wishes) {
    const isMissing = (missing: boolean) => ({ ...this.view.get().missing, [device]: missing });
    return {
      // No track while the wish stands, as when the system mutes the microphone, counts as
      // missing; one that the user switched off does not.
      onChange: (track: OwnView[typeof device]) =>
        this.view.set({
          ...this.view.get(),
          [device]: track,
          missing: isMissing(!track && this.#wishes.get()[device]),
        }),
      onMissing: (error: unknown) => {
        console.warn(`[core/onAir] the ${device} is not to be had:`, error);
        this.view.set({ ...this.view.get(), missing: isMissing(true) });
        // This comes back through #follow as want(false). With no track left to release, onChange
        // is not called, so `missing` stays true for the user to see.
        this.#wishes.set({ ...this.#wishes.get(), [device]: false });
      },
    };
  }
}
