import { captureSpeech, liveAudioTracks, stopMediaStream } from "@/platform/microphone/capture";
import { describeMicError } from "@/platform/microphone/micError";
import { observable } from "../async/observable";
import { unwrap } from "../backend/outcome";
import { requestRecognitionToken } from "./api";
import { createMicPcmPipeline } from "./micPcmPipeline";
import { STT_LANGUAGE_CODES } from "./recognitionPort";
import { getSharedMicStream } from "./sharedMic";
import { sttLog } from "./sttLog";

/** "denied" is a page policy that forbids the microphone; every other failure is "idle". */
type MicStatus = "idle" | "requesting" | "listening" | "denied";

/** What one attempt to listen has taken. Whatever arrives after it has ended is released at once. */
class Session {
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

export type SpeechRecognizer = ReturnType<typeof createSpeechRecognizer>;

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
      session.hold(() => stopMediaStream(stream));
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
    session.hold(pipeline.cleanup);

    const [{ token, base_uri }, { connect }] = await Promise.all([
      unwrap(requestRecognitionToken()),
      import("./elevenLabsRecognition"),
    ]);
    if (session.ended) return;
    sttLog("token", `length=${token.length}`, `jwt=${token.split(".").length === 3}`);

    const connection = connect({
      token,
      baseUri: base_uri,
      languageCode: STT_LANGUAGE_CODES[language],
      onCommit(text) {
        const phrase = text.trim();
        sttLog("committed_transcript", phrase);
        if (phrase && !session.ended) onPhrase(phrase);
      },
      onClose: () => end(session),
    });
    session.hold(connection.close);
    pipeline.attach(connection);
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

  function stop() {
    if (current) sttLog("stop");
    end(current);
  }

  return { start, stop, status: { get: status.get, subscribe: status.subscribe } };
}
