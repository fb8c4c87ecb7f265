/*
 * Holds the backend calls of the registration wizard: two queries that check for conflicts, the
 * upload of knowledge text, and the registration itself. The upload yields a knowledge base id,
 * which the wizard keeps and passes to registerContestant at the end. Both queries have keys that
 * start with PAGEANT_KEY, and both use skipToken while an input they need is absent.
 */
import { queryOptions, skipToken } from "@tanstack/react-query";
import * as z from "zod/mini";
import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { COUNT_ONLY, countOf } from "@/core/backend/rows";
import type { InputOf } from "@/core/backend/serverFunctions";
import { defineDeed } from "@/core/deeds/defineDeed";
import { performDeed } from "@/core/deeds/performDeed";
import { PAGEANT_KEY } from "../events/api";
import type { Entries } from "./entries";

/**
 * The shape of a refusal that lists what is missing. Errors of another shape fail the parse, and
 * missingIn then returns undefined instead of throwing.
 */
const refusalWithMissing = z.object({ details: z.object({ missing: z.array(z.string()) }) });

const countRegistrations = (event_id: string, user_id: string) =>
  countOf(supabase.from("pageant_contestants").select("id", COUNT_ONLY).match({ event_id, user_id }));

/** How often the user has registered for the event: once at most. */
export const ownRegistrationsQuery = (eventId: string, userId: string | undefined) =>
  queryOptions({
    queryKey: [PAGEANT_KEY, "own_registrations", eventId, userId],
    queryFn: userId ? () => countRegistrations(eventId, userId) : skipToken,
  });

/**
 * The number is part of the key, so each number typed has its own cached answer. With null nothing
 * is asked.
 */
export const numberTakenQuery = (p_event_id: string, p_number: number | null) =>
  queryOptions({
    queryKey: [PAGEANT_KEY, "number_taken", p_event_id, p_number],
    queryFn: p_number
      ? () => unwrap(supabase.rpc("pageant_number_is_taken", { p_event_id, p_number }))
      : skipToken,
  });

/**
 * The label tells the two uploads apart, and useWizard also picks its success message by it.
 */
export interface KnowledgeText {
  text: string;
  source_label: "registration_qa" | "supporting_doc";
  /** Without it, the text begins a new knowledge base. */
  knowledge_base_id?: string;
}

export const ingestKnowledge = (text: KnowledgeText) => unwrap(callApi("pageant-kb-ingest", text));

/**
 * The entry type leaves out the idempotency key because act receives it as a separate argument and
 * adds it to the request.
 */
const registration = defineDeed("pageant-registration", () => ({
  act: (entry: Omit<InputOf<"pageant-contestant-register">, "idempotency_key">, idempotency_key) =>
    unwrap(callApi("pageant-contestant-register", { ...entry, idempotency_key })),
}));

/**
 * Turns typed strings into the request: a bio of spaces alone becomes null, and "12" becomes 12.
 * The range of the number is not checked here; readNumber in entries.ts does that.
 */
export const registerContestant = (slug: string, entries: Entries, knowledgeBaseId: string | undefined) =>
  performDeed(registration(), {
    event_slug: slug,
    display_name: entries.name.trim(),
    country_code: entries.attribute,
    contestant_number: Number(entries.number),
    bio: entries.bio.trim() || null,
    knowledge_base_id: knowledgeBaseId ?? null,
  });

/** The requirements that a refused registration lacks, if that is why it was refused. */
export const missingIn = (error: unknown) => refusalWithMissing.safeParse(error).data?.details.missing;
