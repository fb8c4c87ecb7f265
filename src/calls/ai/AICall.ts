/*
 * Runs the turn taking of a voice call and publishes what the screen shows in one observable view.
 * A timer connects the call and starts listening; a recognised phrase goes to the conversation,
 * then #takeFloor stops listening, speaks the answer and plans the next listening. #busy and
 * #listening together decide whether a start is allowed, so a change to either must keep both in
 * step. Retries after a failed or dropped session go through the same start method, which checks
 * its guards afresh. Once the view says ended it no longer changes, and late timers or replies
 * find the call not connected.
 */
import { observable } from "@/core/async/observable";
import { currentLanguage } from "@/core/language/currentLanguage";
import { pickText, readsChinese } from "@/core/language/text";
import { languageHeard } from "@/core/voice/languageHeard";
import { RetryWaits } from "@/core/voice/RetryWaits";
import type { SpeechOutput } from "@/core/voice/speechOutput";
import type { SpeechRecognizer } from "@/core/voice/speechRecognizer";
import type { CallMicrophone } from "./CallMicrophone";
import type { Conversation } from "./Conversation";
import { cleanSpeechText } from "./cleanSpeechText";
import { texts } from "./texts";

const AI_CALL_TTS_VOICE_ID = "EXAVITQu4vr4xnSDxMaL";
const EARPIECE_VOLUME = 0.35;

const CONNECT_MS = 350;
const SILENCE_BEFORE_GREETING_MS = 4000;
const LISTEN_AFTER_TURN_MS = 80;
const LISTEN_AFTER_DROP_MS = 1200;
const SPEECH_TIMEOUT_MS = 6000;
/** Echo cancellation needs this long to learn the assistant's voice; before that it would interrupt itself. */
const BARGE_IN_AFTER_MS = 700;

type AICallState = { status: "connecting" | "ended" } | { status: "connected"; since: number };
export type AICallActivity = "idle" | "thinking" | "ai_speaking" | "user_speaking";

export interface AICallView {
  state: AICallState;
  activity: AICallActivity;
  micOn: boolean;
  speakerOn: boolean;
  micError: string | null;
}

export const OPENING_VIEW: AICallView = {
  state: { status: "connecting" },
  activity: "idle",
  micOn: true,
  speakerOn: true,
  micError: null,
};

interface AICallParts {
  conversation: Conversation;
  /**
   * Picking the public keys drops the class's private field from the type, so a plain object of
   * the same shape fits too.
   */
  microphone: Pick<CallMicrophone, keyof CallMicrophone>;
  voice: Pick<SpeechOutput, "say" | "stop">;
  createRecognizer: (onPhrase: (phrase: string) => void) => SpeechRecognizer;
}

const speechLocale = () => (readsChinese() ? "zh-CN" : "en-US");

/** One voice call with My AI. It takes turns: it listens, or it thinks and speaks, never both. */
export class AICall {
  readonly view = observable(OPENING_VIEW);
  readonly #parts: AICallParts;
  readonly #recognizer: SpeechRecognizer;
  /** The assistant has the floor. What the user says meanwhile is dropped. */
  #busy = false;
  /** Stands for the current wish to listen, so that a start which was overtaken changes nothing. */
  #listening: { started: boolean } | null = null;
  readonly #waits = new RetryWaits(LISTEN_AFTER_DROP_MS);
  /**
   * Holds first the connect timer, then the greeting timer, so that end() can clear whichever is
   * pending.
   */
  #openingTimer: ReturnType<typeof setTimeout>;
  #listenTimer: ReturnType<typeof setTimeout> | undefined;

  constructor(parts: AICallParts) {
    this.#parts = parts;
    this.#recognizer = parts.createRecognizer((phrase) => void this.#handleUserTurn(phrase));
    this.#recognizer.status.subscribe(() => {
      if (this.#recognizer.status.get() === "requesting") this.#waits.noteStart();
      else this.#noticeDroppedSession();
    });
    // Success needs no update, since the view opens with the microphone on; an error switches it
    // off and shows the text.
    void parts.microphone.open().then((error) => error && this.#adoptMicrophone(error));
    this.#openingTimer = setTimeout(() => this.#connect(), CONNECT_MS);
  }

  toggleMic(): void {
    this.#setMic(!this.view.get().micOn);
  }

  /** Takes effect with the next reply. */
  toggleSpeaker(): void {
    this.#update({ speakerOn: !this.view.get().speakerOn });
  }

  async retryMic(): Promise<void> {
    this.#adoptMicrophone(await this.#parts.microphone.request());
  }

  /** A reply that is on its way still reaches the chat, but is not spoken. */
  end(): void {
    // Must come first: whatever the steps below set off then finds the call ended, and cannot
    // change the view or listen again.
    this.#update({ state: { status: "ended" }, activity: "idle" });
    clearTimeout(this.#openingTimer);
    this.#stopAICallListening();
    this.#parts.voice.stop();
    this.#parts.microphone.release();
  }

  get #connected(): boolean {
    return this.view.get().state.status === "connected";
  }

  #update(change: Partial<AICallView>) {
    const view = this.view.get();
    if (view.state.status !== "ended") this.view.set({ ...view, ...change });
  }

  #connect() {
    this.#update({ state: { status: "connected", since: Date.now() } });
    void this.#startAICallListening();
    this.#openingTimer = setTimeout(() => this.#greet(), SILENCE_BEFORE_GREETING_MS);
  }

  #adoptMicrophone(micError: string | null) {
    this.#update({ micError });
    this.#setMic(micError === null);
  }

  #setMic(micOn: boolean) {
    this.#update({ micOn });
    // While the assistant has the floor only the flag changes; the listening planned at the end of
    // the turn reads it.
    if (this.#busy) return;
    if (micOn) return void this.#startAICallListening();
    this.#stopAICallListening();
    this.#update({ activity: "idle" });
  }

  async #startAICallListening() {
    if (!this.#connected || !this.view.get().micOn || this.#busy || this.#listening) return;
    const attempt = { started: false };
    // Set before the await, so that a second call during a slow start returns at the guard above.
    this.#listening = attempt;
    this.#update({ activity: "user_speaking" });

    const { stream, context } = this.#parts.microphone;
    attempt.started = await this.#recognizer.start(languageHeard(), stream, context);
    // Switching the microphone off and on during the start leaves another attempt here; this late
    // result must not touch it.
    if (this.#listening !== attempt) return;
    // Without the call's own microphone, recognition may have opened one: then the warning no longer holds.
    if (attempt.started) return this.#update({ micError: null });
    this.#stopAICallListening();
    this.#update({ activity: "idle" });
    // Without a microphone, another try would only ask the user for one again.
    if (stream) this.#listenAfterFailure();
  }

  #listenAfterFailure() {
    this.#listenAfter(this.#waits.next());
    // micOn stays true here, so the tries go on behind the message, and a start that succeeds
    // clears it.
    if (this.#waits.failuresPersist) this.#update({ micError: pickText(texts.recognitionFails) });
  }

  #stopAICallListening() {
    clearTimeout(this.#listenTimer);
    // Cleared before stop(), because a status change that stopping brings about would otherwise
    // count as a dropped session and plan a restart.
    this.#listening = null;
    this.#recognizer.stop();
  }

  #listenAfter(delayMs: number) {
    this.#listenTimer = setTimeout(() => this.#startAICallListening(), delayMs);
  }

  /** The service or the network has closed a session that was running. */
  #noticeDroppedSession() {
    // A session still starting is left to #startAICallListening, which acts on the result and,
    // unlike this method, does not retry without a microphone stream.
    if (!this.#listening?.started || this.#recognizer.status.get() === "listening") return;
    this.#listening = null;
    this.#update({ activity: "idle" });
    this.#listenAfterFailure();
  }

  async #greet() {
    const greeting = await this.#parts.conversation.openingLine(() => this.#connected);
    if (greeting) await this.#takeFloor(Promise.resolve(greeting));
  }

  async #handleUserTurn(utterance: string) {
    // Noted even for a phrase that is dropped below, since it shows that recognition works.
    this.#waits.noteHealth();
    if (this.#busy || !this.#connected) return;
    this.#update({ activity: "thinking" });
    await this.#takeFloor(this.#parts.conversation.answer(utterance));
  }

  /**
   * The reply must not reject, or #busy would stay set and the call would not listen again;
   * Conversation.answer catches its failures and returns an apology instead.
   */
  async #takeFloor(reply: Promise<string>) {
    this.#busy = true;
    this.#stopAICallListening();
    const interrupted = await this.#speakReply(await reply);
    this.#busy = false;
    this.#update({ activity: interrupted ? "user_speaking" : "idle" });
    this.#listenAfter(LISTEN_AFTER_TURN_MS);
  }

  /** Gives true when the user talked over the reply. */
  async #speakReply(reply: string): Promise<boolean> {
    const text = cleanSpeechText(reply);
    // A reply of emoji alone is empty by now, and the call may have ended while the answer was
    // awaited; both skip the voice.
    if (!text || !this.#connected) return false;
    const { voice, microphone } = this.#parts;
    let interrupted = false;
    let watchTimer: ReturnType<typeof setTimeout> | undefined;
    let stopWatching = () => {};

    const bargeIn = () => {
      if (!this.view.get().micOn) return;
      interrupted = true;
      voice.stop();
    };
    const watch = () => {
      try {
        if (this.view.get().micOn) stopWatching = microphone.watchBargeIn(bargeIn);
      } catch (error) {
        console.warn("[calls/ai] barge-in detection failed:", error);
      }
    };

    this.#update({ activity: "ai_speaking" });
    await voice.say(text, {
      voiceId: AI_CALL_TTS_VOICE_ID,
      language: currentLanguage(),
      volume: this.view.get().speakerOn ? 1 : EARPIECE_VOLUME,
      timeoutMs: SPEECH_TIMEOUT_MS,
      fallbackLocale: speechLocale(),
      onStart() {
        watchTimer = setTimeout(watch, BARGE_IN_AFTER_MS);
      },
    });
    // A reply shorter than the 700 ms wait ends before watching begins; without this the watch
    // would start after it.
    clearTimeout(watchTimer);
    stopWatching();
    return interrupted;
  }
}
