/*
 * Reads and writes single pageant events for the admin pages. Both ways of writing end in a
 * reload: a new event refreshes the queries under the events key, an edit everything under
 * PAGEANT_KEY, the event read by id included.
 */
import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { reloadQueries } from "@/core/backend/queryClient";
import { defineDeed } from "@/core/deeds/defineDeed";
import type { Edits } from "@/core/editing/draft";
import { saveEdits } from "@/core/editing/saveEdits";
import { PAGEANT_KEY, type PageantEvent } from "../events/api";
import type { EventColumns } from "./form/eventForm";

const events = () => supabase.from("pageant_events");

export const eventByIdQuery = (id: string) =>
  queryOptions({
    queryKey: [PAGEANT_KEY, "eventById", id],
    // An id that is no GUID gives null without a request, just as an unknown id gives null after
    // one, so the edit page can treat both alike.
    queryFn: () =>
      z.guid().safeParse(id).success ? unwrap(events().select().eq("id", id).maybeSingle()) : null,
    // The form must not start from an earlier read.
    gcTime: 0,
  });

export const newEvent = defineDeed("pageant-event", () => ({
  async act(event: EventColumns, id) {
    // The id comes from the deed and becomes the row's own, so a repeat with the same id names the
    // same event and not another one.
    await unwrap(events().insert({ ...event, id }));
    return { id };
  },
  follow: () => void reloadQueries([PAGEANT_KEY, "events"]),
}));

/** The events are read again also after a refusal, which may come from someone else's change. */
export async function updateEvent(id: string, edits: Edits<PageantEvent>) {
  try {
    await saveEdits("pageant_events", { id }, edits);
  } finally {
    // Awaited in finally, so the caller learns of success or failure only after the reload; an
    // error from the save is passed on after it.
    await reloadQueries([PAGEANT_KEY]);
  }
}
