import { expect, test } from "vitest";
import { readReplyStream } from "./readReplyStream";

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
  for await (const event of readReplyStream(body)) {
    if (event.type !== "row") events.push(event.type === "piece" ? event.text : `=${event.text}`);
  }
  expect(events).toEqual(expected);
});
