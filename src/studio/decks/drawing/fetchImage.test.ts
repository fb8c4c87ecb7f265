/*
 * Checks that the time limit also ends a download whose body falls silent after the response has
 * begun.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { fetchImageAsDataUrl } from "./fetchImage";

test("a picture that stops halfway is given up", async () => {
  vi.stubGlobal("fetch", async (_: string, { signal }: { signal: AbortSignal }) => {
    const half = new ReadableStream({
      start(stream) {
        stream.enqueue(new Uint8Array(9));
        // The replaced fetch has to obey the signal itself; otherwise the body would never end and
        // the test would hang.
        signal.addEventListener("abort", () => stream.error(signal.reason));
      },
    });
    return new Response(half, { headers: { "content-type": "image/png" } });
  });
  onTestFinished(() => void vi.unstubAllGlobals());
  expect(await fetchImageAsDataUrl("https://files.example/a.png", 50)).toMatchObject({ error: "timeout" });
});
