import type { RealtimeChannel } from "@supabase/supabase-js";
import type * as z from "zod/mini";
import type { Row, TableName } from "../backend/client";

/** One thing that a subscriber listens to on a channel. */
export interface Feed {
  /** Equal for feeds that ask the backend for the same events. */
  id: string;
  attach: (channel: RealtimeChannel, deliver: (event: unknown) => void) => void;
  handle: (event: unknown) => void;
}

interface Changes<R> {
  INSERT: { eventType: "INSERT"; new: R };
  UPDATE: { eventType: "UPDATE"; new: R };
  /** Only the primary key of a deleted row is sent. */
  DELETE: { eventType: "DELETE"; old: Partial<R> };
  "*": Changes<R>["INSERT" | "UPDATE" | "DELETE"];
}

type ChangeEvent = keyof Changes<unknown>;

interface RowSource<Table extends TableName, Event extends ChangeEvent> {
  table: Table;
  event: Event;
  filter?: `${keyof Row<Table> & string}=eq.${string}`;
}

/** Changes of a table's rows, as far as the row rules let the user read them. */
export function onRows<Table extends TableName, Event extends ChangeEvent>(
  { table, event, filter }: RowSource<Table, Event>,
  listener: (change: Changes<Row<Table>>[Event]) => void,
): Feed {
  const source: { schema: string; table: string; event: ChangeEvent; filter?: string } = {
    schema: "public",
    table,
    event,
    filter,
  };
  return {
    id: `rows:${table}:${event}:${filter ?? ""}`,
    attach: (channel, deliver) => channel.on("postgres_changes", source, deliver),
    // Rows come from our own schema, and are trusted as the rows of a table read are.
    handle: (change) => listener(change as Changes<Row<Table>>[Event]),
  };
}

/** Broadcast messages of one event. Peers write them, so one that the schema refuses is dropped. */
export function onBroadcast<T>(
  event: string,
  schema: z.ZodMiniType<T>,
  listener: (payload: T) => void,
): Feed {
  return {
    id: `broadcast:${event}`,
    attach: (channel, deliver) => channel.on("broadcast", { event }, (message) => deliver(message.payload)),
    handle(payload) {
      const parsed = schema.safeParse(payload);
      if (parsed.success) listener(parsed.data);
      else console.warn("[core/realtime] dropped a malformed broadcast:", event);
    },
  };
}
