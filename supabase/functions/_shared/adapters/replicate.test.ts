import { afterEach, expect, test, vi } from "vitest";
import { replicateImageAdapters } from "./replicateImage.ts";
import { replicateVideoAdapters } from "./replicateVideo.ts";

const settings = { REPLICATE_API_TOKEN: "token" };
const image = replicateImageAdapters(settings)?.image;
const videoGeneration = replicateVideoAdapters(settings)?.videoGeneration;
const wish = { prompt: "A fox", shape: "square" } as const;

function answerWith(...replies: (object | Response)[]) {
  vi.spyOn(console, "error").mockImplementation(() => {});
  vi.spyOn(console, "warn").mockImplementation(() => {});
  const fetched = vi.spyOn(globalThis, "fetch");
  for (const reply of replies)
    fetched.mockResolvedValueOnce(reply instanceof Response ? reply : Response.json(reply));
}
afterEach(() => vi.restoreAllMocks());

test("what a safety filter stopped is told apart from a failure", async () => {
  const failedBy = (error: string) => ({ id: "p1", status: "failed", output: null, error });
  const flagged = failedBy(
    "The input or output was flagged as sensitive. Please try again with different inputs.",
  );
  const broken = failedBy("CUDA out of memory");
  answerWith(flagged, flagged, broken, broken);
  await expect(image?.draw(wish)).rejects.toMatchObject({ code: "content_refused" });
  expect(await videoGeneration?.poll("p1")).toEqual({ status: "failed", reason: "content_refused" });
  await expect(image?.draw(wish)).rejects.toMatchObject({ code: "UPSTREAM_ERROR" });
  expect(await videoGeneration?.poll("p1")).toEqual({ status: "failed" });
});

test("a picture is not lost with one poll that fails", async () => {
  const prediction = { id: "p1", status: "processing" };
  const finished = { id: "p1", status: "succeeded", output: "https://replicate.delivery/a.png" };
  answerWith(prediction, new Response("Bad gateway", { status: 502 }), finished, new Response("PNG"));
  expect(new TextDecoder().decode(await image?.draw(wish))).toBe("PNG");
});
