import { expect, test, vi } from "vitest";
import type { Row } from "@/core/backend/client";
import { sttPaused } from "@/core/voice/sttPause";
import { Interpreter } from "./Interpreter";

const loudspeaker = vi.hoisted(() => ({ fallSilent: () => {} }));

vi.mock("@/platform/audio/systemVoice", () => ({
  speakWithSystemVoice: () =>
    new Promise((resolve) => {
      loudspeaker.fallSilent = () => resolve("finished");
    }),
}));

test("a co-host's device does not recognise the translation that it is saying, and says it once", async () => {
  vi.useFakeTimers();
  const phrase: Partial<Row<"act_subtitles">> = {
    id: "1",
    created_at: "2026-01-01T00:00:00Z",
    source_text: "第五页",
    translations: { "en-US": "Page five" },
    voices: null,
  };
  const interpreter = new Interpreter();
  interpreter.hear(phrase as Row<"act_subtitles">, "en-US");
  await vi.advanceTimersByTimeAsync(3000);
  expect(sttPaused.get()).toBe(true);
  loudspeaker.fallSilent();
  await vi.advanceTimersByTimeAsync(500);
  expect(sttPaused.get()).toBe(false);

  // More has come of it for other listeners.
  interpreter.hear(phrase as Row<"act_subtitles">, "en-US");
  await vi.advanceTimersByTimeAsync(3000);
  expect(sttPaused.get()).toBe(false);
  vi.useRealTimers();
});
