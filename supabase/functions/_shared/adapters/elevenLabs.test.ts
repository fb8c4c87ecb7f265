import { afterEach, expect, test, vi } from "vitest";
import { elevenLabsAdapters } from "./elevenLabs.ts";

afterEach(() => vi.unstubAllGlobals());

test("a voice is deleted by its name, and none that the search finds beside it", async () => {
  const voices = [
    { voice_id: "a", name: "zumi-1" },
    { voice_id: "b", name: "zumi-12" },
  ];
  const fetched = vi.fn<typeof fetch>(async () => Response.json({ voices }));
  vi.stubGlobal("fetch", fetched);
  await elevenLabsAdapters({ ELEVENLABS_API_KEY: "key" })?.voiceClone.forget("zumi-1");
  expect(fetched.mock.calls.map(([address, request]) => `${request?.method ?? "GET"} ${address}`)).toEqual([
    "GET https://api.elevenlabs.io/v2/voices?search=zumi-1",
    "DELETE https://api.elevenlabs.io/v1/voices/a",
  ]);
});

test("whoever listens in Thai or Persian gets a model that speaks it", async () => {
  const fetched = vi.fn<typeof fetch>(async () => new Response("mp3"));
  vi.stubGlobal("fetch", fetched);
  const speech = elevenLabsAdapters({ ELEVENLABS_API_KEY: "key" })?.speech;
  for (const language of [undefined, "zh-TW", "fil-PH", "th-TH", "fa"])
    await speech?.speak({ text: "…", voiceId: "a", language });
  expect(fetched.mock.calls.map(([, request]) => JSON.parse(String(request?.body)).model_id)).toEqual([
    "eleven_flash_v2_5",
    "eleven_flash_v2_5",
    "eleven_flash_v2_5",
    "eleven_v3",
    "eleven_v3",
  ]);
});
