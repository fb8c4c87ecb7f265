/*
 * Counts what a page still holds: timers, media tracks, peer connections, realtime channels and
 * heap. A script placed in the page before the app wraps the browser's own functions and notes
 * what they open in `window.held`. Channels are followed from outside, by the join and leave
 * frames on the websocket. `atRest` waits, then reads both sides and the heap, while `media` reads
 * its count at once.
 */
import type { Page } from "@playwright/test";
import { z } from "zod";

/** The realtime library keeps a timer for ten seconds after a channel is left, and ends it by itself. */
const REST_MS = 12_000;

declare global {
  interface Window {
    held: { timers: Set<number>; tracks: Set<MediaStreamTrack>; links: Set<RTCPeerConnection> };
  }
}

/**
 * Runs inside the page as source text, so it can use nothing from this module.
 */
function noteWhatIsOpened() {
  window.held = { timers: new Set(), tracks: new Set(), links: new Set() };
  const { timers, tracks, links } = window.held;
  // Taken before they are replaced, and bound because the browser refuses these functions on
  // another object.
  const native: Pick<Window, "setTimeout" | "setInterval" | "clearTimeout"> = {
    setTimeout: window.setTimeout.bind(window),
    setInterval: window.setInterval.bind(window),
    clearTimeout: window.clearTimeout.bind(window),
  };

  const noting =
    (start: "setTimeout" | "setInterval") =>
    (task: (...values: unknown[]) => void, ms?: number, ...values: unknown[]) => {
      // A timeout leaves the set as it fires, even if its task then throws. An interval stays
      // until it is cleared.
      const id = native[start](() => {
        if (start === "setTimeout") timers.delete(id);
        task(...values);
      }, ms);
      timers.add(id);
      return id;
    };
  // Serves both kinds, since browsers number timeouts and intervals from one list and either clear
  // function ends both.
  function clear(id: number) {
    timers.delete(id);
    native.clearTimeout(id);
  }
  Object.assign(window, {
    setTimeout: noting("setTimeout"),
    setInterval: noting("setInterval"),
    clearTimeout: clear,
    clearInterval: clear,
  });

  const capture = navigator.mediaDevices.getUserMedia.bind(navigator.mediaDevices);
  navigator.mediaDevices.getUserMedia = async (constraints) => {
    const stream = await capture(constraints);
    for (const track of stream.getTracks()) tracks.add(track);
    return stream;
  };
  // A cloned track goes on after its original is stopped, so it has to be counted by itself.
  const { clone } = MediaStreamTrack.prototype;
  MediaStreamTrack.prototype.clone = function () {
    const copy = clone.call(this);
    tracks.add(copy);
    return copy;
  };
  // The class extends the native one, as the name is looked up before the assignment replaces it.
  window.RTCPeerConnection = class extends RTCPeerConnection {
    constructor(configuration?: RTCConfiguration) {
      super(configuration);
      links.add(this);
    }
  };
}

/** Lets go of what has ended, so that the watching does not itself fill the heap. */
function countWhatIsOpen() {
  const { timers, tracks, links } = window.held;
  // A set allows deletion while it is being looped over, so no copy is needed.
  for (const track of tracks) if (track.readyState === "ended") tracks.delete(track);
  for (const link of links) if (link.signalingState === "closed") links.delete(link);
  return { timers: timers.size, media: tracks.size + links.size };
}

/** [join reference, reference, topic, event, payload] */
const frameSchema = z.tuple([z.unknown(), z.unknown(), z.string(), z.string(), z.unknown()]);

/** Call before the app loads. The function that it gives counts what the page holds once it is at rest. */
export async function watchHeldResources(page: Page) {
  // Runs again at each full page load, which starts the sets afresh.
  await page.addInitScript(noteWhatIsOpened);
  const devtools = await page.context().newCDPSession(page);

  const channels = new Set<string>();
  page.on("websocket", (socket) => {
    if (!socket.url().includes("/realtime/")) return;
    socket.on("framesent", ({ payload }) => {
      // Binary frames arrive as buffers and are passed over, as the schema describes text frames
      // only.
      if (typeof payload !== "string") return;
      const [, , topic, event] = frameSchema.parse(JSON.parse(payload));
      // Kept by topic, so a repeated join of the same channel counts once.
      if (event === "phx_join") channels.add(topic);
      if (event === "phx_leave") channels.delete(topic);
    });
  });

  return {
    media: async () => (await page.evaluate(countWhatIsOpen)).media,

    async atRest() {
      await page.waitForTimeout(REST_MS);
      const { timers, media } = await page.evaluate(countWhatIsOpen);
      // Comes after the count, which has let go of ended tracks and links, so that these can be
      // collected before the heap is measured.
      await devtools.send("HeapProfiler.collectGarbage");
      const { usedSize } = await devtools.send("Runtime.getHeapUsage");
      return { channels: channels.size, timers, media, megabytes: usedSize / 1e6 };
    },
  };
}
