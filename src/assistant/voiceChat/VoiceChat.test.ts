import { expect, test, vi } from "vitest";
import { observable } from "@/core/async/observable";
import { switchLanguage } from "@/core/language/currentLanguage";
import { STT_LANGUAGE_CODES } from "@/core/voice/recognitionPort";
import { VoiceChat } from "./VoiceChat";

const service = vi.hoisted(() => ({ sessions: 0, language: "" }));

vi.mock("@/core/voice/speechOutput", () => ({ createSpeechOutput: () => ({ stop() {} }) }));
vi.mock("@/platform/microphone/capture");
vi.mock("@/platform/microphone/micGrant", () => ({ takeMicGrant: () => ({ stream: {} }) }));
vi.mock("@/core/voice/speechRecognizer", () => ({
  createSpeechRecognizer() {
    const status = observable("idle");
    async function start(language: string) {
      service.sessions++;
      service.language = language;
      status.set("requesting");
      status.set("listening");
      setTimeout(() => status.set("idle"), 100);
    }
    return { start, status, stop() {} };
  },
}));

test.each([
  ["voice_chat", () => {}],
  ["translate", (chat: VoiceChat) => chat.begin()],
] as const)(
  "in a %s, sessions that the speech service closes at once are opened ever more seldom",
  async (mode, press) => {
    vi.useFakeTimers();
    service.sessions = 0;
    const chat = new VoiceChat({ mode });
    chat.open();
    press(chat);
    await vi.advanceTimersByTimeAsync(60_000);
    chat.close();
    expect(service.sessions).toBeGreaterThan(3);
    expect(service.sessions).toBeLessThan(9);
    vi.useRealTimers();
  },
);

test.each([
  ["contestant", "en", "eng"],
  ["contestant", "es", undefined],
  ["voice_chat", "zh-TW", undefined],
  // Between English and Chinese.
  ["translate", "es", "eng"],
] as const)("in a %s, a reader of %s is heard as speaking %s", async (mode, lang, heardAs) => {
  vi.stubGlobal("navigator", { language: "en-US" });
  vi.useFakeTimers();
  switchLanguage(lang);
  const chat = new VoiceChat({ mode });
  chat.open();
  if (mode === "translate") chat.begin();
  await vi.advanceTimersByTimeAsync(1000);
  chat.close();
  expect(STT_LANGUAGE_CODES[service.language]).toBe(heardAs);
  switchLanguage("en");
  vi.unstubAllGlobals();
  vi.useRealTimers();
});
