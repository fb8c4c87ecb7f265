import * as z from "zod/mini";

const uid = z.union([z.number(), z.string()]);
const trackState = z.enum(["off", "muted", "on"]);
const publishedTracks = z.object({ audio: trackState, video: trackState });

const linkMessage = z.discriminatedUnion("type", [
  z.object({ type: z.enum(["offer", "answer"]), sdp: z.string() }),
  z.object({ type: z.literal("candidate"), candidate: z.string(), sdpMid: z.nullable(z.string()) }),
]);

const message = z.discriminatedUnion("type", [
  // A newcomer asks for a uid, and whoever holds it objects.
  z.object({ type: z.literal("claim"), uid }),
  z.object({ type: z.literal("taken") }),
  // "hello" asks everyone for a "here", which a member also sends whenever their tracks change.
  z.object({ type: z.enum(["hello", "here"]), uid, tracks: publishedTracks }),
  z.object({ type: z.literal("bye") }),
  ...linkMessage.def.options,
]);

/** `from` and `to` name one client each; without `to` the signal is for the whole room. */
export const signalSchema = z.object({ from: z.string(), to: z.optional(z.string()), message });

export type Signal = z.infer<typeof signalSchema>;
export type LinkMessage = z.infer<typeof linkMessage>;
export type TrackState = z.infer<typeof trackState>;
export type PublishedTracks = z.infer<typeof publishedTracks>;

export interface SignalChannel {
  send(signal: Signal): void;
  close(): void;
}

/** `onLive` runs when the channel has opened, and after every reconnect. */
export type OpenSignalChannel = (
  name: string,
  listeners: { onSignal(signal: Signal): void; onLive(): void },
) => SignalChannel;
