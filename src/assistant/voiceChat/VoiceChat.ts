import { observable } from "@/core/async/observable";
import { languageHeard } from "@/core/voice/languageHeard";
import { RetryWaits } from "@/core/voice/RetryWaits";
import { createSpeechOutput } from "@/core/voice/speechOutput";
import { createSpeechRecognizer } from "@/core/voice/speechRecognizer";
import { stopMediaStream } from "@/platform/microphone/capture";
import { acquireMicGrant, takeMicGrant } from "@/platform/microphone/micGrant";
import { greetingLine, requestSpokenReply, type VoicePartner } from "./api";
import { type Direction, firstDirection, type SpokenLanguage, swapped } from "./directions";

const DELAY_MS = { greeting: 600, firstListen: 800, afterReply: 200, afterFailure: 500, afterSwap: 300 };
const SHOWN_ENTRIES = 8;

export type VoiceStatus = "waiting" | "connecting" | "listening" | "translating" | "speaking" | "idle";

export interface TranscriptEntry {
  id: number;
  role: "user" | "translated";
  text: string;
  lang: SpokenLanguage;
}

export interface VoiceChatView {
  status: VoiceStatus;
  muted: boolean;
  /** A reply plays on after muting, so this is not the same as the status "speaking". */
  playing: boolean;
  direction: Direction;
  transcript: TranscriptEntry[];
  startedAt: number | null;
  micError: { message: string; blockedByPolicy: boolean } | null;
}

export interface VoiceChatOptions {
  /** Nothing is heard before the user begins. A translation always waits. */
  waits?: boolean;
  /** Told each time the user has said something. */
  onUserTurn?: () => void;
}

/** A spoken conversation in turns: listen, send the utterance, play the reply, listen again. */
export class VoiceChat {
  readonly view;
  readonly #partner: VoicePartner;
  readonly #onUserTurn;
  readonly #recognizer = createSpeechRecognizer((phrase) => this.#hear(phrase));
  readonly #output = createSpeechOutput({ pausesRecognition: true });
  #waits: boolean;
  #open = false;
  #stream: MediaStream | null = null;
  #hasListened = false;
  #timer: ReturnType<typeof setTimeout> | undefined;
  #lastPhrase = "";
  readonly #retryWaits = new RetryWaits(DELAY_MS.afterFailure);
  #turn = 0;
  #sounding: Blob | null = null;

  constructor(partner: VoicePartner, { waits = false, onUserTurn }: VoiceChatOptions = {}) {
    this.#partner = partner;
    this.#waits = waits || this.#translates;
    this.#onUserTurn = onUserTurn;
    this.view = observable<VoiceChatView>({
      status: this.#waits ? "waiting" : "connecting",
      muted: false,
      playing: false,
      direction: firstDirection(),
      transcript: [],
      startedAt: null,
      micError: null,
    });
    this.#recognizer.status.subscribe(() => {
      const status = this.#recognizer.status.get();
      if (status === "listening") this.#hasListened = true;
      if (status === "requesting") this.#retryWaits.noteStart();
      else if (status !== "listening" && this.view.get().status === "listening") this.#listenAgain();
    });
  }

  open() {
    this.#open = true;
    // A tick later, so that a screen which is mounted twice claims the waiting microphone once.
    if (!this.#waits) this.#after(0, () => this.#connect());
  }

  close() {
    this.#open = false;
    clearTimeout(this.#timer);
    this.#recognizer.stop();
    this.#output.stop();
    stopMediaStream(this.#stream);
  }

  /** The press for which it waits. */
  begin() {
    if (this.#translates) return this.#listen();
    this.#waits = false;
    this.#show({ status: "connecting" });
    void this.#connect();
  }

  toggleMute() {
    // There is nothing to mute yet.
    if (this.#waits && !this.#translates) return;
    const { muted, playing } = this.view.get();
    this.#show({ muted: !muted });
    if (!muted) {
      this.#show({ status: "idle" });
      this.#recognizer.stop();
    } else if (!playing) this.#listen();
  }

  swapDirection() {
    this.#recognizer.stop();
    this.#show({ direction: swapped(this.view.get().direction) });
    this.#after(DELAY_MS.afterSwap, () => this.view.get().playing || this.#listen());
  }

  get #translates() {
    return this.#partner.mode === "translate";
  }

  #show(change: Partial<VoiceChatView>) {
    this.view.set({ ...this.view.get(), ...change });
  }

  #note(entry: Omit<TranscriptEntry, "id">) {
    const { transcript } = this.view.get();
    const id = (transcript.at(-1)?.id ?? 0) + 1;
    this.#show({ transcript: [...transcript, { ...entry, id }].slice(-SHOWN_ENTRIES) });
  }

  #after(ms: number, step: () => unknown) {
    clearTimeout(this.#timer);
    if (this.#open) this.#timer = setTimeout(step, ms);
  }

  async #connect() {
    this.#show({ startedAt: Date.now() });
    const { stream, error, blockedByPolicy } = takeMicGrant() ?? (await acquireMicGrant());
    // A grant that was only just acquired would otherwise expire in the middle of the call.
    takeMicGrant();
    if (!this.#open) return stopMediaStream(stream);

    this.#stream = stream;
    if (error) {
      console.warn("[assistant/voiceChat] the microphone did not start:", error);
      this.#show({ micError: { message: error, blockedByPolicy } });
    }
    if (this.#partner.mode === "smart_call")
      this.#after(DELAY_MS.greeting, () =>
        this.#sendUtterance(greetingLine(this.view.get().direction.source.code)),
      );
    else if (stream) this.#after(DELAY_MS.firstListen, () => this.#listen());
    else this.#show({ status: "idle" });
  }

  #listen() {
    const { muted, direction } = this.view.get();
    if (!this.#open || muted || (!this.#translates && !this.#stream)) return this.#show({ status: "idle" });
    this.#show({ status: "listening" });
    // After a reply, or a turn that failed, the same words are said anew.
    this.#lastPhrase = "";
    const language = this.#translates ? direction.source.locale : languageHeard();
    void this.#recognizer.start(language, this.#stream);
  }

  /** The recogniser could not start, or its service hung up. */
  #listenAgain() {
    // Each attempt of a translation opens a microphone, so one that was refused would be asked for again and again.
    if (this.#translates && !this.#hasListened) return this.#show({ status: "waiting" });
    this.#show({ status: "connecting" });
    this.#after(this.#retryWaits.next(), () => this.#listen());
  }

  #hear(phrase: string) {
    this.#retryWaits.noteHealth();
    if (phrase === this.#lastPhrase) return;
    this.#lastPhrase = phrase;
    this.#note({ role: "user", text: phrase, lang: this.view.get().direction.source });
    this.#onUserTurn?.();
    void this.#sendUtterance(phrase);
  }

  async #sendUtterance(message: string) {
    const turn = ++this.#turn;
    // When the user has spoken again meanwhile, the newer turn decides what comes next.
    const listenAfter = (ms: number) => turn === this.#turn && this.#after(ms, () => this.#listen());
    const { direction } = this.view.get();
    clearTimeout(this.#timer);
    this.#show({ status: "translating" });

    const reply = await requestSpokenReply(message, direction, this.#partner);
    if (!this.#open) return;
    if (!reply) return listenAfter(DELAY_MS.afterFailure);
    this.#note({ role: "translated", text: reply.text, lang: direction.target });
    if (reply.audio.size === 0) return listenAfter(0);

    await this.#play(reply.audio);
    listenAfter(DELAY_MS.afterReply);
  }

  async #play(audio: Blob) {
    this.#sounding = audio;
    this.#show({ status: "speaking", playing: true });
    await this.#output.play(new Response(audio));
    if (this.#sounding === audio) this.#show({ playing: false });
  }
}
