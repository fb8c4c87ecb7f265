import { captureSpeech, liveAudioTracks, stopMediaStream } from "@/platform/microphone/capture";
import { describeMicError } from "@/platform/microphone/micError";
import { observable } from "../async/observable";
import { withTimeout } from "../async/withTimeout";
import { unwrap } from "../backend/outcome";
import { requestRecognitionToken } from "./api";
import { loadElevenLabs } from "./elevenLabsRecognition";
import { hasWords } from "./hasWords";
import { createMicPcmPipeline } from "./micPcmPipeline";
import { STT_LANGUAGE_CODES } from "./recognitionPort";
import { getSharedMicStream } from "./sharedMic";
import { sttLog } from "./sttLog";

/** How long the last phrase may take to be written. */
const FINISH_MS = 3000;

/** "denied" is a page policy that forbids the microphone; every other failure is "idle". */
type MicStatus = "idle" | "requesting" | "listening" | "denied";

class Holder {
  ended = false;
  readonly #releases: (() => void)[] = [];

  hold(release: () => void) {
    if (this.ended) release();
    else this.#releases.push(release);
  }

  end() {
    this.ended = true;
    for (const release of this.#releases.splice(0)) release();
  }
}

/** What one attempt to listen has taken. Whatever arrives after it has ended is released at once. */
class Session extends Holder {
  readonly microphone = new Holder();
  /** Resolves once the service has written the phrase that it was hearing. */
  commit = async () => {};

  override end() {
    this.microphone.end();
    super.end();
  }
}

export type SpeechRecognizer = Omit<ReturnType<typeof createSpeechRecognizer>, "finish">;

/**
 * Streams the microphone to the recognition service, one session at a time, and reports every finished
 * phrase. It never restarts by itself: when the service closes a session, the status goes back to "idle".
 */
export function createSpeechRecognizer(onPhrase: (phrase: string) => void) {
  const status = observable<MicStatus>("idle");
  let current: Session | null = null;

  function end(session: Session | null, next: MicStatus = "idle") {
    if (session !== current) return;
    current = null;
    session?.end();
    status.set(next);
  }

  async function openMicrophone(session: Session) {
    try {
      const stream = await captureSpeech();
      session.microphone.hold(() => stopMediaStream(stream));
      return stream;
    } catch (error) {
      const { message, blockedByPolicy } = describeMicError(error);
      sttLog("capture failed", message);
      end(session, blockedByPolicy ? "denied" : "idle");
      return null;
    }
  }

  async function listen(
    session: Session,
    language: string,
    stream: MediaStream,
    context: AudioContext | null,
  ) {
    const pipeline = createMicPcmPipeline(stream, context);
    session.microphone.hold(pipeline.cleanup);
    // An unplugged microphone would go on as silence.
    for (const track of stream.getAudioTracks()) track.addEventListener("ended", () => end(session));

    const [{ token, base_uri }, connect] = await Promise.all([
      unwrap(requestRecognitionToken()),
      loadElevenLabs(),
    ]);
    if (session.ended) return;
    sttLog("token", `length=${token.length}`, `jwt=${token.split(".").length === 3}`);

    let onWritten = () => {};
    const connection = connect({
      token,
      baseUri: base_uri,
      languageCode: STT_LANGUAGE_CODES[language],
      onCommit(text) {
        const phrase = text.trim();
        sttLog("committed_transcript", phrase);
        if (hasWords(phrase) && !session.ended) onPhrase(phrase);
        onWritten();
      },
      onClose: () => end(session),
    });
    session.hold(connection.close);
    pipeline.attach(connection);
    session.commit = async () => {
      connection.commit();
      await new Promise<void>((resolve) => {
        onWritten = resolve;
        session.hold(resolve);
      });
    };
    status.set("listening");
  }

  /**
   * Listens to the given stream, else to a running call's microphone, else to one of its own; a stream or a
   * context that it is given stays the caller's. False when it could not start. Never rejects.
   */
  async function start(language: string, given?: MediaStream | null, context: AudioContext | null = null) {
    sttLog("start", language, current ? "skipped: already running" : "");
    if (current) return true;
    const session = new Session();
    current = session;
    status.set("requesting");

    const borrowed = liveAudioTracks(given).length > 0 ? given : getSharedMicStream();
    const stream = borrowed ?? (await openMicrophone(session));
    if (!stream || session.ended) return false;
    try {
      await listen(session, language, stream, context);
    } catch (error) {
      sttLog("start failed", String(error));
      end(session);
    }
    return !session.ended;
  }

  /** Drops what has not been written yet. */
  function stop() {
    if (current) sttLog("stop");
    end(current);
  }

  /** The user has finished speaking: hears nothing more, reports the last phrase, and then stops. */
  async function finish() {
    const session = current;
    if (!session) return;
    sttLog("finish");
    session.microphone.end();
    await withTimeout(session.commit(), FINISH_MS, undefined).catch((error) =>
      sttLog("the last phrase is lost", String(error)),
    );
    end(session);
  }

  return { start, stop, finish, status: { get: status.get, subscribe: status.subscribe } };
}
