/*
 * Reads and changes the compliance tables for the panel's tabs. The three queries name the same
 * module, "content_moderation", and each has its own cache key.
 */
import { consoleQuery } from "@/core/admin/consoleQuery";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { changeRows, readAllRows } from "@/core/backend/rows";
import { defineDeed } from "@/core/deeds/defineDeed";
import { deleteRecord } from "../panelKit/data/deleteRecord";

/**
 * A function, so that each request starts from a fresh builder and takes over no filters from
 * another.
 */
const keywords = () => supabase.from("compliance_keywords");

/**
 * The id settles the order where category and keyword are equal.
 */
export const keywordsQuery = consoleQuery("content_moderation", ["compliance_keywords"], () =>
  readAllRows(() => keywords().select().order("category").order("keyword").order("id")),
);

/** The table's defaults make it a gentle refusal of severity 2 for the region "CN". */
export const newKeyword = defineDeed("compliance-keyword", () => ({
  act: (entry: { category: string; keyword: string }, id) => unwrap(keywords().insert({ ...entry, id })),
}));

/**
 * An update returns no rows unless it selects them; the selected id lets changeRows see what was
 * changed.
 */
export const switchKeyword = (id: string, enabled: boolean) =>
  changeRows(keywords().update({ enabled }).eq("id", id).select("id"));

export const deleteKeyword = (id: string) => deleteRecord("compliance_keywords", { id });

export const repliesQuery = consoleQuery("content_moderation", ["compliance_replies"], () =>
  unwrap(supabase.from("compliance_responses").select().order("category").order("language")),
);

/**
 * Reads the newest 200 hits only, which is the number the log's note tells the operator.
 */
export const hitsQuery = consoleQuery("content_moderation", ["compliance_hits"], () =>
  unwrap(supabase.from("compliance_log").select().order("created_at", { ascending: false }).limit(200)),
);
