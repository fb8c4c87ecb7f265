/*
 * Defines the queries for events and for the contestants of an event. Pages pass these options to
 * useQuery, and the row types are derived from the database types or from the reader itself.
 * Parameters are part of the query keys, so each contest type, slug and event is cached on its
 * own.
 */
import { keepPreviousData, queryOptions } from "@tanstack/react-query";
import { type Row, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";

/**
 * First element of the pageant query keys, also in the dashboard and leaderboard. Invalidating by
 * this one element reaches them all.
 */
export const PAGEANT_KEY = "pageant";

export type PageantEvent = Row<"pageant_events">;

/** The events of one contest type, or of "all". The earliest finals come first. */
export const eventsQuery = (type: string) =>
  queryOptions({
    queryKey: [PAGEANT_KEY, "events", type],
    // An empty match adds no condition, so "all" returns each type. The id settles the order of
    // events whose finals fall at the same time, which would otherwise be free to change between
    // loads.
    queryFn: () =>
      unwrap(
        supabase
          .from("pageant_events")
          .select()
          .match(type === "all" ? {} : { contest_type: type })
          .order("finals_at")
          .order("id"),
      ),
    placeholderData: keepPreviousData,
  });

export const eventQuery = (slug: string) =>
  queryOptions({
    queryKey: [PAGEANT_KEY, "event", slug],
    // No match gives null instead of an error, which lets EventView say that the event wasn't
    // found.
    queryFn: () => unwrap(supabase.from("pageant_events").select().eq("slug", slug).maybeSingle()),
  });

/**
 * Only active contestants are read. Votes rank first, engagement points break a tie, and the
 * contestant number settles what remains; the event page numbers places by this order.
 */
const readContestants = (eventId: string) =>
  unwrap(
    supabase
      .from("pageant_contestants")
      .select(
        "id, display_name, country_code, contestant_number, total_votes, total_engagement_points, avatar:my_ai_avatars(head_url)",
      )
      .match({ event_id: eventId, status: "active" })
      .order("total_votes", { ascending: false })
      .order("total_engagement_points", { ascending: false })
      .order("contestant_number"),
  );

export type ListedContestant = Awaited<ReturnType<typeof readContestants>>[number];

export const contestantsQuery = (eventId: string) =>
  queryOptions({ queryKey: [PAGEANT_KEY, "contestants", eventId], queryFn: () => readContestants(eventId) });
