/*
 * Answers one client's frames and keeps its memberships. Each message is decoded and handled in
 * its turn on a promise queue, and the outcome goes back as a reply that carries the frame's own
 * references. A join checks the payload, the token, the room's rights and the watches before it
 * registers the channel, both here by topic and in the set shared by all connections. From then on
 * broadcasts and table changes reach the client through the channel's own functions, until a
 * leave, an interruption or the socket's end takes it out of both collections.
 */
import type { WebSocket } from "ws";
import { z } from "zod";
import type { HostContext } from "../context.ts";
import {
  broadcast,
  type Channel,
  type Channels,
  checkToken,
  type Room,
  rightsIn,
  TOPIC_PREFIX,
} from "./channel.ts";
import { decodeBinary, decodeText, encode, type Frame, Refusal } from "./frames.ts";
import { prepareWatch, watchRequest } from "./watch.ts";

const withToken = z.object({ access_token: z.string().nullish() });

/**
 * Options that are not supported fail the join instead of being dropped: any `replay` value is
 * rejected, and so is `presence.enabled: true`.
 */
const joinRequest = withToken.extend({
  config: z.object({
    private: z.boolean().default(false),
    broadcast: z
      .object({
        self: z.boolean().optional(),
        replay: z.never().optional(),
        replication_ready: z.boolean().optional(),
      })
      .optional(),
    presence: z.object({ enabled: z.literal(false, "Presence is not supported").optional() }).optional(),
    postgres_changes: z.array(watchRequest).default([]),
  }),
});

const broadcastRequest = z.object({ event: z.string(), payload: z.unknown() });

type Membership = Channel & { joinRef: string | null; maySend: boolean; hearsItself: boolean };

/** One client's socket, and the channels that it has joined over it. */
export class Connection {
  readonly #context: HostContext;
  readonly #allChannels: Channels;
  readonly #socket: WebSocket;
  readonly #apiKey: string;
  /**
   * Keyed by topic, so a client has at most one membership of each. Whatever is in here is also in
   * `#allChannels`, and `#leave` removes it from both.
   */
  readonly #joined = new Map<string, Membership>();
  #queue = Promise.resolve();

  constructor(context: HostContext, allChannels: Channels, socket: WebSocket, apiKey: string) {
    this.#context = context;
    this.#allChannels = allChannels;
    this.#socket = socket;
    this.#apiKey = apiKey;
  }

  listen() {
    this.#socket.on("message", (data: Buffer, isBinary) =>
      this.#inTurn(() => this.#answer(isBinary ? decodeBinary(data) : decodeText(data))),
    );
    // The clean-up waits its turn as well. If it ran while a join was still awaiting the database,
    // that join would afterwards register a channel for a dead socket.
    this.#socket.on("close", () =>
      this.#inTurn(() => {
        for (const topic of this.#joined.keys()) this.#leave(topic);
      }),
    );
    this.#socket.on("error", () => this.#socket.terminate());
  }

  /** One frame at a time, so that neither a broadcast nor a leave overtakes its join. */
  #inTurn(step: () => void | Promise<void>) {
    // The catch also leaves the queue resolved, so that later steps, such as the clean-up on
    // close, still run after a frame that could not be decoded. Errors from `#handle` do not get
    // this far: they become error replies.
    this.#queue = this.#queue.then(step).catch(() => this.#socket.close(1002, "Malformed frame"));
  }

  async #answer(frame: Frame) {
    const reply = (status: "ok" | "error", response: object) =>
      this.#socket.send(encode({ ...frame, event: "phx_reply", payload: { status, response } }));
    try {
      reply("ok", (await this.#handle(frame)) ?? {});
    } catch (error) {
      reply("error", { reason: reasonFor(error) });
    }
  }

  async #handle(frame: Frame) {
    if (frame.event === "heartbeat") return;
    if (frame.event === "phx_join") return this.#join(frame);

    const current = this.#joined.get(frame.topic);
    // A frame counts only for the join it names. After a second join with reference "4", a late
    // leave from join "1" finds no channel and is answered "ok" without ending the new membership.
    const channel = current?.joinRef === frame.joinRef ? current : undefined;
    if (frame.event === "phx_leave") return channel && this.#leave(frame.topic);
    if (!channel) throw new Refusal("The channel is not joined");
    if (frame.event === "access_token") return this.#renew(channel, frame.payload);
    if (frame.event === "broadcast") return this.#broadcast(channel, frame.payload);
    throw new Refusal(`"${frame.event}" is not supported`);
  }

  async #join({ topic, joinRef, payload }: Frame) {
    // A repeated join replaces the earlier membership, which is gone even if the new request is
    // then refused.
    this.#leave(topic);
    const { config, access_token } = joinRequest.parse(payload);
    const room = { name: topic.slice(TOPIC_PREFIX.length), private: config.private };
    const admission = await this.#admit(room, access_token);
    // Ids follow the order of the request: two watches get 1 and 2. The reply returns them, and
    // each delivered change names the ids that it matched.
    const requests = config.postgres_changes.map((request, index) => ({ ...request, id: index + 1 }));
    const watches = await Promise.all(
      requests.map((request) => prepareWatch(this.#context.sql, admission.claims, request)),
    );

    const channel: Membership = {
      ...admission,
      room,
      joinRef,
      watches,
      hearsItself: config.broadcast?.self ?? false,
      push: (event, payload) => channel.pushEncoded(encode({ joinRef, ref: null, topic, event, payload })),
      pushEncoded: (frame) => this.#socket.send(frame),
      interrupt: (reason) => {
        // An interruption may come late, when the client has already joined the topic again. It
        // must not end that newer membership.
        if (this.#joined.get(topic) !== channel) return;
        this.#leave(topic);
        channel.push("phx_error", { reason });
      },
      close: (message) => {
        this.#leave(topic);
        channel.push("system", systemMessage(room, "error", message));
        channel.push("phx_close", {});
      },
    };
    this.#joined.set(topic, channel);
    this.#allChannels.add(channel);
    if (config.broadcast?.replication_ready) {
      const message = "Replication connection established";
      // Queued behind the current step, which includes the reply to this join, so the client
      // learns that it has joined before it gets this message.
      this.#inTurn(() => channel.push("system", systemMessage(room, "ok", message)));
    }
    return { postgres_changes: requests };
  }

  #leave(topic: string): undefined {
    const channel = this.#joined.get(topic);
    if (channel) this.#allChannels.delete(channel);
    this.#joined.delete(topic);
  }

  async #admit(room: Room, token: string | null | undefined) {
    const claims = await this.#context.tokens.verify(token ?? this.#apiKey);
    if (!claims) throw new Refusal("The token is invalid or has expired");
    const rights = await rightsIn(this.#context.sql, room, claims);
    if (!rights.listen) throw new Refusal(`Unauthorized: you may not listen to "${room.name}"`);
    return { claims, maySend: rights.send };
  }

  async #renew(channel: Membership, payload: unknown): Promise<undefined> {
    try {
      // Updated in place, because both collections hold this very object. If admission fails
      // nothing is assigned, and the channel is interrupted instead.
      Object.assign(channel, await this.#admit(channel.room, withToken.parse(payload).access_token));
    } catch (error) {
      channel.interrupt(reasonFor(error));
    }
  }

  #broadcast(channel: Membership, payload: unknown): undefined {
    if (!channel.maySend || !checkToken(channel)) {
      throw new Refusal(`Unauthorized: you may not send to "${channel.room.name}"`);
    }
    const message = broadcastRequest.parse(payload);
    broadcast(this.#allChannels, channel.room, message, channel.hearsItself ? undefined : channel);
  }
}

const systemMessage = (room: Room, status: "ok" | "error", message: string) => ({
  extension: "system",
  status,
  message,
  channel: room.name,
});

function reasonFor(error: unknown): string {
  // Only refusals and validation errors are worded for the client. Anything else is logged here
  // and answered in general terms.
  if (error instanceof Refusal) return error.message;
  if (error instanceof z.ZodError) return z.prettifyError(error);
  console.error("Realtime could not answer a request:", error);
  return "The request failed";
}
