import { observable } from "@/core/async/observable";
import { withTimeout } from "@/core/async/withTimeout";
import { currentUserId } from "@/core/auth/session";
import { translateText } from "@/core/language/api";
import { keepRecognising } from "@/core/voice/keepRecognising";
import { createSpeechOutput } from "@/core/voice/speechOutput";
import { createSpeechRecognizer } from "@/core/voice/speechRecognizer";
import { sttPaused } from "@/core/voice/sttPause";
import { type CallRow, type CallVariant, peerIdOf } from "../signalling/callRow";
import {
  logPhrase,
  type OverrideColumn,
  openTranslationThread,
  readSpeakers,
  type Speaker,
  saveOverride,
} from "./api";
import { LastWords } from "./LastWords";
import { type CallLanguages, canTranslate, targetLanguage } from "./languages";
import { type CallSubtitle, SubtitleChannel } from "./subtitles";
import { speechLocaleOf, stockVoice } from "./voices";

/** Longer than a phrase takes to be said and translated. */
const LAPSE_MS = 20_000;
/** The news that the peer's device listens again may be lost. By then, no translation of theirs is heard anyway. */
const DEAF_MS = 2 * LAPSE_MS;
/** How far the voice may fall behind the peer before it skips what is left of a phrase. */
const BEHIND_MS = 10_000;

interface Parties {
  userId: string;
  callId: string;
  ownColumn: OverrideColumn;
  /** Missing until the call is answered. */
  peer: Speaker | undefined;
  openThread: () => Promise<string | null>;
}

/**
 * This side of a translated call. The user's phrases are recognised, translated, sent as subtitles and kept
 * in a thread; the peer's subtitles are shown and spoken.
 */
export class CallTranslation {
  /** Null until the user's own has been read. */
  readonly languages = observable<CallLanguages | null>(null);
  readonly #recognizer = createSpeechRecognizer((phrase) => this.#handlePhrase(phrase));
  readonly micStatus = this.#recognizer.status;
  readonly subtitles;
  /** Whether the user hears translations of what the peer says now, so that the original can give way to them. */
  readonly isHeard = observable(false);
  /** Whether the user's last phrase could not be translated, so that the peer has got it as it was said. */
  readonly isRefused = observable(false);
  #isTranslated = false;
  #isPeerDeaf = false;
  readonly #channel: SubtitleChannel;
  readonly #variant: CallVariant;
  readonly #voice = createSpeechOutput({ pausesRecognition: true });
  #row: CallRow | null = null;
  #parties: Parties | null = null;
  #connected = false;
  #stopped = false;
  #stopListening: (() => void) | null = null;
  #stopTelling = () => {};
  readonly #lastPhrase = new LastWords();
  readonly #lastSpoken = new LastWords();
  #telling: Promise<unknown> = Promise.resolve();
  #speaking: Promise<unknown> = Promise.resolve();
  #lapse: ReturnType<typeof setTimeout> | undefined;
  #deafness: ReturnType<typeof setTimeout> | undefined;

  constructor(callId: string, variant: CallVariant) {
    this.#variant = variant;
    this.#channel = new SubtitleChannel(callId);
    this.subtitles = this.#channel.subtitles;
    this.languages.subscribe(() => this.#steerRecognition());
  }

  /** Takes every reading of the call's row; the first one says who the parties are. */
  followRow(row: CallRow) {
    if (!this.#row) void this.#load(row);
    this.#row = row;
    void this.#meetPeer();
  }

  setConnected(connected: boolean) {
    if (connected === this.#connected) return;
    this.#connected = connected;
    this.#steerRecognition();
  }

  /** Null goes back to the peer's own language. */
  chooseTarget(code: string | null) {
    if (!this.#parties) return;
    this.#changeLanguages({ ownOverride: code });
    void saveOverride(this.#parties.callId, this.#parties.ownColumn, code);
  }

  readonly listenNow = () => {
    const languages = this.#readyLanguages();
    if (languages) void this.#recognizer.start(speechLocaleOf(languages.own));
  };

  /** A phrase that is being spoken plays to its end. */
  stop() {
    this.#stopped = true;
    this.#steerRecognition();
    this.#stopTelling();
    this.#channel.close();
    clearTimeout(this.#lapse);
    clearTimeout(this.#deafness);
    if (this.languages.get()?.ownOverride) this.chooseTarget(null);
  }

  async #load(row: CallRow) {
    const userId = await currentUserId();
    if (!userId) return;
    const peerId = peerIdOf(row, userId);
    const { own, peer } = await readSpeakers(row.id, userId);
    if (this.#stopped) return;

    const ownColumn = row.caller_id === userId ? "caller_lang_override" : "callee_lang_override";
    let thread: Promise<string | null> | undefined;
    // Not before there is a phrase to keep: an empty one would stand in Messages like a chat with the peer.
    const openThread = async () => {
      if (peerId) thread ??= openTranslationThread(userId, peerId, row, this.#variant);
      return thread ?? null;
    };
    this.#parties = { userId, callId: row.id, ownColumn, peer, openThread };
    this.languages.set({
      own: own?.language ?? "",
      peer: peer?.language ?? "",
      ownOverride: row[ownColumn],
    });
    if (peerId) {
      this.#channel.open(peerId, {
        onSubtitle: (subtitle) => this.#speak(subtitle),
        onDeaf: (isDeaf) => this.#heedDeafness(isDeaf),
      });
      this.#stopTelling = sttPaused.subscribe(() => void this.#channel.tellDeafness(sttPaused.get(), userId));
    }
    void this.#meetPeer();
  }

  async #meetPeer() {
    const parties = this.#parties;
    if (!parties || parties.peer || this.#row?.status !== "answered") return;
    const { peer } = await readSpeakers(parties.callId, parties.userId);
    if (!peer) return;
    parties.peer = peer;
    this.#changeLanguages({ peer: peer.language });
  }

  #changeLanguages(change: Partial<CallLanguages>) {
    const languages = this.languages.get();
    if (languages) this.languages.set({ ...languages, ...change });
  }

  #readyLanguages(): CallLanguages | null {
    const languages = this.languages.get();
    return this.#connected && !this.#stopped && languages && canTranslate(languages) ? languages : null;
  }

  /** Recognition runs exactly while translation is ready: whatever stops it, it starts again. */
  #steerRecognition() {
    const languages = this.#readyLanguages();
    if (languages) {
      this.#stopListening ??= keepRecognising(this.#recognizer, speechLocaleOf(languages.own), null);
    } else {
      this.#stopListening?.();
      this.#stopListening = null;
    }
  }

  #handlePhrase(original: string) {
    const languages = this.#readyLanguages();
    const parties = this.#parties;
    if (!languages || !parties || sttPaused.get() || this.#lastPhrase.repeat(original)) return;

    const translation = translateText(original, languages.own, targetLanguage(languages), parties.callId);
    // In turn, since a long phrase takes longer than the "But not Lisa" behind it.
    this.#telling = withTimeout(this.#telling, BEHIND_MS, null).then(() =>
      this.#tell(original, translation, parties),
    );
  }

  async #tell(
    original: string,
    translation: ReturnType<typeof translateText>,
    { userId, peer, openThread }: Parties,
  ) {
    const { data, error } = await translation;
    this.isRefused.set(error !== null);
    if (error) {
      // The user will say it again, and that must not count as a repeat.
      this.#lastPhrase.forget();
      // The peer reads the original, and hears it from now on.
      void this.#channel.send({ original, translated: "", sender_id: userId });
      return console.warn("[calls/translation] a phrase was not translated:", error.message);
    }
    const translated = data.translated || original;
    void this.#channel.send({ original, translated, gender: peer?.gender, sender_id: userId });
    const threadId = await openThread();
    const logged = threadId ? await logPhrase(threadId, userId, original, translated) : null;
    if (logged?.error) console.warn("[calls/translation] a phrase was not stored:", logged.error.message);
  }

  #speak(subtitle: CallSubtitle) {
    if (!subtitle.translated) return this.#hear(false);
    if (this.#lastSpoken.repeat(subtitle.translated)) return;
    // In turn, or "All right?" would cut off the sentence before it.
    this.#speaking = withTimeout(this.#speaking, BEHIND_MS, null).then(() => this.#say(subtitle));
  }

  async #say({ original, translated: text }: CallSubtitle) {
    if (this.#stopped) return;
    const peer = this.#parties?.peer;
    const clonedVoice = this.#variant === "fenshen" && peer?.voiceId;
    const own = this.languages.get()?.own ?? "";
    const voiceId = clonedVoice || stockVoice(peer?.gender ?? "", own);
    const language = this.#chosenByPeer() || own || undefined;
    const onStart = () => this.#hear(text !== original);
    if ((await this.#voice.say(text, { voiceId, language, streamed: true, onStart })) === "failed")
      this.#hear(false);
  }

  /** The language into which the peer has what they say translated, if it is not the user's own. */
  #chosenByPeer() {
    const isCaller = this.#parties?.ownColumn === "caller_lang_override";
    return isCaller ? this.#row?.callee_lang_override : this.#row?.caller_lang_override;
  }

  #hear(isTranslated: boolean) {
    clearTimeout(this.#lapse);
    if (this.#stopped) return;
    this.#isTranslated = isTranslated;
    this.#mixVoices();
    if (isTranslated) this.#lapse = setTimeout(() => this.#hear(false), LAPSE_MS);
  }

  #heedDeafness(isDeaf: boolean) {
    clearTimeout(this.#deafness);
    this.#isPeerDeaf = isDeaf;
    this.#mixVoices();
    if (isDeaf) this.#deafness = setTimeout(() => this.#heedDeafness(false), DEAF_MS);
  }

  #mixVoices() {
    this.isHeard.set(this.#isTranslated && !this.#isPeerDeaf);
  }
}
