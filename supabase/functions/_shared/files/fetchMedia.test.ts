import { expect, test, vi } from "vitest";
import { fetchMedia } from "./fetchMedia.ts";

const places = {
  url: "http://127.0.0.1:5000",
  settings: { VITE_PROVIDER_DELIVERY_HOSTS: "clips.example, voices.example" },
};
const read = async (address: string) => (await fetchMedia(address, places, 10)).text();

/** A host that sends on to its "to" parameter, or else answers with its path. */
vi.stubGlobal("fetch", async (file: URL) => {
  const location = file.searchParams.get("to");
  return location ? new Response(null, { status: 302, headers: { location } }) : new Response(file.pathname);
});

test("a provider's file is fetched, also from a subdomain and after a redirect, up to its bound", async () => {
  expect(await read("https://eu.clips.example/?to=https://voices.example/a.mp3")).toBe("/a.mp3");
  await expect(read("https://clips.example/a-long-file.mp4")).rejects.toMatchObject({
    code: "media_too_large",
  });
});

test.each([
  "https://myclips.example/a",
  "https://clips.example.evil.example/a",
  "http://clips.example/a",
  "http://127.0.0.1:5000/rest/v1/users",
  "http://127.0.0.1:5000/storage/v1/object/public/../sign/a",
  "http://127.0.0.1:5001/storage/v1/object/public/a",
])("%s is refused, and so is a redirect to it", async (address) => {
  for (const asked of [address, `https://clips.example/?to=${encodeURIComponent(address)}`]) {
    await expect(read(asked)).rejects.toMatchObject({ code: "FORBIDDEN" });
  }
});
