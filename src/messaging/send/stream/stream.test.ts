import { afterEach, expect, test, vi } from "vitest";
import { createPacedWriter } from "./pacedWriter";
import { readReplyStream } from "./readReplyStream";

afterEach(() => vi.useRealTimers());

const piece = (content: string) => `data: ${JSON.stringify({ choices: [{ delta: { content } }] })}`;

test.each([
  ["characters split between chunks", `${piece("你好")}\r\n\r\n${piece("🙂")}\n`, ["你好", "🙂"]],
  [
    "a line that is not JSON",
    `${piece("a")}\n\ndata: {oops\n\ndata: [DONE]\n\n${piece("b")}\n\n`,
    ["a", "b"],
  ],
  [
    "lines of no use",
    `: ping\n${piece("x").replace(" ", "")}\nevent: error\n${piece("y")}\n\n${piece("z")}`,
    [],
  ],
  [
    "a replacement",
    `${piece("a")}\n\nevent: replaced\ndata: {"replaced":true,"text":"b"}\n\n${piece("c")}\n\n`,
    ["a", "=b", "c"],
  ],
])("a stream with %s, arriving byte by byte", async (_name, stream, expected) => {
  const body = new ReadableStream<Uint8Array>({
    start(controller) {
      for (const byte of new TextEncoder().encode(stream)) controller.enqueue(Uint8Array.of(byte));
      controller.close();
    },
  });
  const events: string[] = [];
  for await (const { type, text } of readReplyStream(body)) events.push(type === "piece" ? text : `=${text}`);
  expect(events).toEqual(expected);
});

test.each([5, 400])(
  "100 pieces in a second, with writes of %i ms, make few writes and end whole",
  async (ms) => {
    vi.useFakeTimers();
    const landed: string[] = [];
    const writer = createPacedWriter(async (text) => {
      // The final write is the fastest, so it would overtake a timed one if it could.
      await new Promise((resolve) => setTimeout(resolve, text === "final" ? 1 : ms));
      landed.push(text);
    });
    for (let count = 1; count <= 100; count++) {
      writer.update("x".repeat(count));
      await vi.advanceTimersByTimeAsync(10);
    }
    void writer.finish("final");
    await vi.runAllTimersAsync();

    expect(landed[0]).toBe("x");
    expect(landed.length).toBeGreaterThan(2);
    expect(landed.length).toBeLessThanOrEqual(10);
    expect(landed.at(-1)).toBe("final");
  },
);
