import { expect, test, vi } from "vitest";
import type { Row } from "@/core/backend/client";
import { sttPaused } from "@/core/voice/sttPause";
import { Interpreter } from "./Interpreter";

/**
 * Hoisted because vi.mock is moved above the imports, and its factory needs this object to exist
 * by then.
 */
const loudspeaker = vi.hoisted(() => ({ fallSilent: () => {}, said: [] as string[] }));

vi.mock("@/platform/audio/systemVoice", () => ({
  speakWithSystemVoice: (text: string) =>
    new Promise((resolve) => {
      loudspeaker.said.push(text);
      // Each call replaces fallSilent, so it ends only the latest speech.
      loudspeaker.fallSilent = () => resolve("finished");
    }),
}));

test("a co-host's device does not recognise the translation that it is saying, and says it once", async () => {
  vi.useFakeTimers();
  // With voices null there is no recording to wait for, so the phrase goes straight to the system
  // voice.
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
  // The speech is still unfinished, so recognition has to be paused, or the device would hear its
  // own voice.
  expect(sttPaused.get()).toBe(true);
  loudspeaker.fallSilent();
  await vi.advanceTimersByTimeAsync(500);
  expect(sttPaused.get()).toBe(false);

  // More has come of it for other listeners.
  interpreter.hear(phrase as Row<"act_subtitles">, "en-US");
  // The phrase's turn was already taken and its promise settled, so hearing it again says nothing
  // and recognition stays on.
  await vi.advanceTimersByTimeAsync(3000);
  expect(sttPaused.get()).toBe(false);
  vi.useRealTimers();
});

test("a long phrase is said before the short one behind it, which is translated sooner", async () => {
  vi.useFakeTimers();
  // The list is shared between the tests, so what the first one said has to be cleared.
  loudspeaker.said = [];
  const interpreter = new Interpreter();
  function hear(second: number, translations: Record<string, string>) {
    const created_at = `2026-01-01T00:00:0${second}Z`;
    const phrase: Partial<Row<"act_subtitles">> = { id: `${second}`, created_at, translations, voices: null };
    interpreter.hear({ ...phrase, source_text: "…" } as Row<"act_subtitles">, "en-US");
  }
  // Untranslated phrases still take their turns, which fixes the speaking order as 1, 2, 3, 4.
  for (const second of [1, 2, 3, 4]) hear(second, {});
  hear(4, { "en-US": "Not Lisa" });
  // An empty translation gives up the third turn at once, whereas the missing one of the second
  // keeps its turn waiting.
  hear(3, { "en-US": "" });
  hear(1, { "en-US": "Everybody who was there may go home now" });
  await vi.advanceTimersByTimeAsync(1000);
  loudspeaker.fallSilent();
  await vi.advanceTimersByTimeAsync(1000);
  expect(loudspeaker.said).toEqual(["Everybody who was there may go home now"]);
  // Nothing ever comes of the second.
  await vi.advanceTimersByTimeAsync(15_000);
  // The second turn lapses 15 seconds after it was taken. The fourth has then waited about as
  // long, still under the 20 seconds after which it would be skipped.
  expect(loudspeaker.said.slice(1)).toEqual(["Not Lisa"]);
  vi.useRealTimers();
});
