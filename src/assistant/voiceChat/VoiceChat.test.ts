import { expect, test, vi } from "vitest";
import { observable } from "@/core/async/observable";
import { VoiceChat } from "./VoiceChat";

const service = vi.hoisted(() => ({ sessions: 0 }));

vi.mock("@/core/voice/speechOutput", () => ({ createSpeechOutput: () => ({ stop() {} }) }));
vi.mock("@/platform/microphone/capture");
vi.mock("@/platform/microphone/micGrant", () => ({ takeMicGrant: () => ({ stream: {} }) }));
vi.mock("@/core/voice/speechRecognizer", () => ({
  createSpeechRecognizer() {
    const status = observable("idle");
    async function start() {
      service.sessions++;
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
