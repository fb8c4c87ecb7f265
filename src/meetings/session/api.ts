import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";

/** An id from a mangled link names no session; the database would call it a fault. */
const isId = (text: string) => z.guid().safeParse(text).success;

// A room acts on the status, so none is kept from an earlier visit.
const gcTime = 0;

/** Null when there is no such session. */
export const sessionQuery = (id: string) =>
  queryOptions({
    queryKey: ["activity-session", id],
    queryFn: async () =>
      isId(id) ? unwrap(supabase.rpc("activity_session", { p_id: id }, { get: true }).maybeSingle()) : null,
    gcTime,
  });

/** What a visitor may know of it. */
export const guestSessionQuery = (id: string) =>
  queryOptions({
    queryKey: ["activity-session-for-guest", id],
    queryFn: async () =>
      isId(id)
        ? unwrap(supabase.rpc("activity_session_for_guest", { p_id: id }, { get: true }).maybeSingle())
        : null,
    gcTime,
  });
