/*
 * Plays whole conversations against an AICall with a real Conversation, while the microphone, the
 * voice, the recognizer and the model are fakes. placeCall builds the call and returns the
 * handles: `exchange` speaks as the user and lets time pass, `spoken` lists the assistant's lines,
 * and the mocks record what was asked and started. Timers are faked, so nothing that waits on one
 * moves until a test awaits `pass` or `exchange`.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { observable } from "@/core/async/observable";
import { switchLanguage } from "@/core/language/currentLanguage";
import { STT_LANGUAGE_CODES } from "@/core/voice/recognitionPort";
import type { SpeechOutput } from "@/core/voice/speechOutput";
import { AICall } from "./AICall";
import type { AICallTurn } from "./api";
import { Conversation, type ConversationServices } from "./Conversation";
import { stockLines } from "./texts";

const SPEECH_MS = 2000;
/**
 * The async variant also lets promises settle between timers, which a call made of awaited steps
 * needs.
 */
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);

/** A connected call whose every line takes two seconds to say. */
async function placeCall({ micError = null as string | null, stream = null as MediaStream | null } = {}) {
  const logged: AICallTurn[] = [];
  // The reply carries Markdown, yet the tests expect "Re: Why?" to be spoken, so they also cover
  // the removal of the marks.
  const ask = vi.fn<ConversationServices["ask"]>(async (message) => `**Re:** ${message}`);
  const conversation = new Conversation({
    ask,
    pickGreeting: async () => ({ text: "Welcome" }),
    log: (turn) => logged.push(turn),
  });

  let cutOff = () => {};
  const say = vi.fn<SpeechOutput["say"]>((_text, { onStart }) => {
    onStart?.();
    return new Promise((resolve) => {
      // Ends the current line early when the voice is stopped. The line's own timer still fires
      // later, but a promise that has settled ignores it.
      cutOff = () => resolve("stopped");
      setTimeout(resolve, SPEECH_MS, "finished");
    });
  });

  // Both do nothing until the call is wired up: createRecognizer puts the phrase callback in
  // `says`, and watchBargeIn puts its own in `interrupts`.
  const user = { says: (_phrase: string) => {}, interrupts: () => {} };
  const microphone = {
    stream,
    context: null,
    // `open` can fail while `request` succeeds, which is how a retry can help after a start
    // without a microphone.
    open: async () => micError,
    request: async () => null,
    release: vi.fn(),
    watchBargeIn(onBargeIn: () => void) {
      user.interrupts = onBargeIn;
      return () => {};
    },
  };

  const status = observable<"idle" | "requesting" | "listening">("idle");
  const start = vi.fn(async (_language: string) => {
    status.set("requesting");
    status.set("listening");
    return true;
  });
  const call = new AICall({
    conversation,
    microphone,
    voice: { say, stop: () => cutOff() },
    createRecognizer(onPhrase) {
      user.says = onPhrase;
      return { start, status, stop: () => status.set("idle") };
    },
  });
  // Long enough for the call to start listening and too short for the greeting, so a test may
  // still speak first.
  await pass(350);

  // The default of 2080 ms covers one spoken line and leaves 80 ms for the call to listen again.
  async function exchange(phrase: string, ms = SPEECH_MS + 80) {
    user.says(phrase);
    await pass(ms);
  }
  const spoken = () => say.mock.calls.map(([text]) => text);
  return { call, user, exchange, spoken, say, ask, logged, status, start, microphone };
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test("silence brings one greeting, and a bare hello is answered without the model", async () => {
  const { exchange, spoken, ask } = await placeCall();
  await pass(60_000);
  expect(spoken()).toEqual(["Welcome"]);
  await exchange("Hello!");
  // The second "Welcome" is the answer to the hello, taken from the greeting and not from `ask`.
  expect(spoken()).toEqual(["Welcome", "Welcome"]);
  expect(ask).not.toHaveBeenCalled();
});

test("an early question replaces the greeting; what is said during the answer is dropped, and heard after it", async () => {
  const { exchange, spoken, status } = await placeCall();
  await exchange("Why?", 100);
  expect(status.get()).toBe("idle");
  // Said 100 ms into an answer of two seconds, so it is dropped. The fake delivers phrases even
  // while its status is idle, which leaves the dropping to the call. The 2080 ms that follow
  // outlast the answer, and the third "Why?" is heard.
  await exchange("Why?");
  expect(spoken()).toEqual(["Re: Why?"]);
  await exchange("Why?", 60_000);
  expect(spoken()).toEqual(["Re: Why?", "Re: Why?"]);
  expect(status.get()).toBe("listening");
});

test.each([
  ["is empty", async () => "", stockLines.noReply],
  ["never comes", () => new Promise<string>(() => {}), stockLines.noReply],
  ["fails", () => Promise.reject(new Error("offline")), stockLines.networkTrouble],
])("when the reply %s, the same words start a new turn", async (_case, reply, apology) => {
  const { exchange, spoken, ask } = await placeCall();
  ask.mockImplementationOnce(reply);
  // Leaves time to give up on the reply that never comes and to say the apology in full; a phrase
  // during the apology would be dropped.
  await exchange("Why?", 28_000);
  await exchange("Why?");
  expect(spoken()).toEqual([apology.en, "Re: Why?"]);
});

test("a request carries the 60 turns before the utterance", async () => {
  const { exchange, ask, logged } = await placeCall();
  for (let number = 1; number <= 32; number++) await exchange(`Question ${number}`);
  // Each exchange logs two turns, so 31 of them leave 62 before the last question. The slice takes
  // indexes 2 to 61, from "Question 2" to the reply to question 31, and leaves out question 32 at
  // index 62.
  expect(ask).toHaveBeenLastCalledWith("Question 32", logged.slice(2, 62));
});

test("talking over the assistant stops it, unless the user has muted", async () => {
  const { call, user, exchange, status } = await placeCall();
  await exchange("Why?", 700);
  user.interrupts();
  await pass(80);
  expect(status.get()).toBe("listening");

  await exchange("How?", 700);
  call.toggleMic();
  // The same interruption as before, now muted: the answer goes on, and once it is over the call
  // stays idle instead of listening.
  user.interrupts();
  await pass(80);
  expect(call.view.get().activity).toBe("ai_speaking");
  await pass(60_000);
  expect([call.view.get().activity, status.get()]).toEqual(["idle", "idle"]);
});

test.each([
  ["en", "en-US", "eng"],
  ["en", "es-MX", undefined],
  ["es", "en-US", undefined],
  ["zh-TW", "zh-TW", undefined],
  ["zh", "en-US", "zho"],
])("a reader of %s on a device in %s is heard as speaking %s", async (lang, language, heardAs) => {
  // Both languages are set before the call is placed, because recognition starts during placeCall,
  // and are put back straight after it for the tests that follow.
  vi.stubGlobal("navigator", { language });
  switchLanguage(lang);
  const { start } = await placeCall();
  switchLanguage("en");
  vi.unstubAllGlobals();
  expect(STT_LANGUAGE_CODES[start.mock.lastCall?.[0] ?? "en"]).toBe(heardAs);
});

test("recognition that was dropped, or that fails to start, is tried again ever more seldom, and its user told", async () => {
  const { call, start, status } = await placeCall({ stream: {} as MediaStream });
  start.mockResolvedValue(false);
  const tries = async (ms: number) => {
    // Clearing first makes each result count the tries of its own window alone.
    start.mockClear();
    await pass(ms);
    return start.mock.calls.length;
  };
  // Off and on again, so that a fresh start meets the failing mock.
  call.toggleMic();
  call.toggleMic();
  // The first retry comes after 1200 ms and the next after 2400. Each wait is split one
  // millisecond before its end, which shows that nothing happens early.
  expect([await tries(1199), await tries(1), await tries(2399), await tries(1)]).toEqual([0, 1, 0, 1]);
  expect(call.view.get().micError).toContain("not working");

  start.mockRestore();
  await pass(60_000);
  expect(status.get()).toBe("listening");
  expect(call.view.get()).toMatchObject({ activity: "user_speaking", micError: null });
  status.set("idle");
  // A session that listened has set the wait back to 1200 ms.
  expect([await tries(1199), await tries(1)]).toEqual([0, 1]);
});

test("sessions that the service closes at once are opened ever more seldom, until it hears a phrase", async () => {
  const { exchange, call, start, status } = await placeCall({ stream: {} as MediaStream });
  await exchange("Why?");
  const closing = status.subscribe(() => {
    if (status.get() === "listening") setTimeout(() => status.set("idle"), 100);
  });
  status.set("idle");
  start.mockClear();
  await pass(60_000);
  // With a steady wait of 1200 ms and sessions of 100 ms, a minute would hold about 46 starts.
  // Fewer than 8 shows that the waits grow although each start succeeds.
  expect(start.mock.calls.length).toBeLessThan(8);
  expect(call.view.get().micError).toContain("not working");

  closing();
  // The heard phrase resets the wait, so the next drop is followed by a start within 1200 ms.
  await exchange("How?");
  status.set("idle");
  start.mockClear();
  await pass(1200);
  expect(start).toHaveBeenCalledOnce();
});

test("without a microphone the assistant still greets, and a retry starts listening", async () => {
  const { call, say, start } = await placeCall({ micError: "No microphone found" });
  call.toggleSpeaker();
  await pass(10_000);
  expect(say).toHaveBeenCalledWith("Welcome", expect.objectContaining({ volume: 0.35 }));
  expect(start).not.toHaveBeenCalled();
  await call.retryMic();
  expect(call.view.get()).toMatchObject({ micError: null, micOn: true, activity: "user_speaking" });
});

test("a reply that arrives after hanging up is logged and not spoken", async () => {
  const { call, exchange, ask, spoken, logged, status, microphone } = await placeCall();
  // Due after 1000 ms, while the call ends at 100, so the reply reaches a call that is already
  // over.
  ask.mockImplementationOnce(() => new Promise((resolve) => setTimeout(resolve, 1000, "Because")));
  await exchange("Why?", 100);
  call.end();
  await pass(60_000);
  expect(logged.map(({ content }) => content)).toEqual(["Why?", "Because"]);
  expect([spoken(), status.get()]).toEqual([[], "idle"]);
  expect(microphone.release).toHaveBeenCalled();
});
