import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { reloadQueries } from "@/core/backend/queryClient";
import { changeRows } from "@/core/backend/rows";
import { PAGEANT_KEY } from "../events/api";
import type { EventColumns } from "./form/eventForm";

const events = () => supabase.from("pageant_events");

export const eventByIdQuery = (id: string) =>
  queryOptions({
    queryKey: [PAGEANT_KEY, "eventById", id],
    queryFn: () =>
      z.guid().safeParse(id).success ? unwrap(events().select().eq("id", id).maybeSingle()) : null,
    // The form takes its values once, so it must not start from an earlier read.
    gcTime: 0,
  });

export const createEvent = (event: EventColumns) => unwrap(events().insert(event).select("id").single());

/** The slug is never sent: it cannot change. */
export async function updateEvent(id: string, { slug: _, ...changes }: Partial<EventColumns>) {
  await changeRows(events().update(changes).eq("id", id).select("id"));
  await reloadQueries([PAGEANT_KEY]);
}
