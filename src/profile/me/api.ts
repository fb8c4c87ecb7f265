/*
 * Reads an account's number summary and saves its display name.
 */
import { queryOptions, skipToken } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { changeRows } from "@/core/backend/rows";

const readNumbers = (userId: string) =>
  unwrap(
    supabase.from("users").select("benefit_zumi_number, numbers_held_count").eq("user_id", userId).single(),
  );

/**
 * The key holds userId, so accounts don't share a cached summary. Without one, skipToken keeps the
 * query from running.
 */
export const numberSummaryQuery = (userId: string | null) =>
  queryOptions({
    queryKey: ["number-summary", userId],
    queryFn: userId ? () => readNumbers(userId) : skipToken,
  });

/**
 * Without the select, an update returns no rows for changeRows.
 */
export const saveDisplayName = (userId: string, name: string) =>
  changeRows(
    supabase.from("user_profiles").update({ display_name: name }).eq("user_id", userId).select("user_id"),
  );
