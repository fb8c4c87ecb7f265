import { type Context, Hono } from "hono";
import { z } from "zod";
import type { HostContext } from "../context.ts";
import { broadcast, type Channels, rightsIn } from "./channel.ts";

export const broadcastMessage = z.object({
  topic: z.string(),
  event: z.string(),
  payload: z.json().default({}),
  private: z.boolean().default(false),
});

const batch = z.object({ messages: z.array(broadcastMessage) });

/** Broadcast over HTTP, for senders without a socket, such as server functions. */
export function broadcastRoutes({ sql, tokens }: HostContext, channels: Channels) {
  async function send(c: Context, body: unknown) {
    const claims = await tokens.callerOf(c.req.raw);
    if (!claims) return c.json({ message: "The token is invalid or has expired" }, 401);
    const parsed = batch.safeParse(body);
    if (!parsed.success) return c.json({ message: z.prettifyError(parsed.error) }, 400);

    const messages = parsed.data.messages.map((message) => ({
      ...message,
      room: { name: message.topic, private: message.private },
    }));
    for (const { room } of messages) {
      const rights = await rightsIn(sql, room, claims);
      if (!rights.send) return c.json({ message: `Unauthorized: you may not send to "${room.name}"` }, 403);
    }
    for (const message of messages) broadcast(channels, message.room, message);
    return c.body(null, 202);
  }

  return new Hono()
    .post("/api/broadcast", async (c) => send(c, await c.req.json().catch(() => null)))
    .post("/api/broadcast/:topic/events/:event", async (c) => {
      const payload: unknown = await c.req.json().catch(() => undefined);
      if (payload === undefined) return c.json({ message: "The payload must be JSON" }, 400);
      return send(c, {
        messages: [{ ...c.req.param(), payload, private: c.req.query("private") === "true" }],
      });
    });
}
