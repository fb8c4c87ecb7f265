import type { Sql } from "postgres";
import type { Claims } from "../tokens.ts";
import { EventRate } from "./eventRate.ts";
import { encodeBroadcast } from "./frames.ts";
import type { Watch } from "./watch.ts";

/** Clients put this before a channel's name to make its topic on the socket. */
export const TOPIC_PREFIX = "realtime:";

/** A private and a public channel of one name are two rooms that hear nothing of each other. */
export type Room = { name: string; private: boolean };

/** One client's membership of a room. */
export type Channel = {
  room: Room;
  claims: Claims;
  watches: Watch[];
  push(event: string, payload: unknown): void;
  pushEncoded(frame: string | Buffer): void;
  /** Ends the membership with an error, on which the client joins again and catches up. */
  interrupt(reason: string): void;
  /** Ends the membership for good: the client does not join again by itself. */
  close(reason: string): void;
};

/** Every client's channels, and the events that a hosted project would count. */
export class Channels extends Set<Channel> {
  readonly changes: EventRate;
  readonly broadcasts: EventRate;

  constructor(eventsPerSecond: number) {
    super();
    this.changes = new EventRate(eventsPerSecond);
    this.broadcasts = new EventRate(eventsPerSecond);
  }
}

/** Whether the channel's token still holds. If not, the channel is interrupted. */
export function checkToken(channel: Channel): boolean {
  const expired = channel.claims.exp !== undefined && channel.claims.exp * 1000 <= Date.now();
  if (expired) channel.interrupt("The token has expired");
  return !expired;
}

export async function rightsIn(sql: Sql, room: Room, claims: Claims) {
  if (!room.private) return { listen: true, send: true };
  const [rights] = await sql<{ listen: boolean; send: boolean }[]>`
    select * from realtime.channel_rights(${room.name}, ${JSON.stringify(claims)}::text::jsonb)`;
  return rights ?? { listen: false, send: false };
}

export function broadcast(
  channels: Channels,
  room: Room,
  message: { event: string; payload?: unknown },
  except?: Channel,
) {
  // To send one counts, and so does each delivery.
  channels.broadcasts.admit();
  const frame = encodeBroadcast(TOPIC_PREFIX + room.name, message.event, message.payload);
  for (const channel of channels) {
    const inRoom = channel.room.name === room.name && channel.room.private === room.private;
    if (!inRoom || channel === except || !checkToken(channel)) continue;
    if (channels.broadcasts.admit()) channel.pushEncoded(frame);
    else channel.close("Too many messages per second");
  }
}
