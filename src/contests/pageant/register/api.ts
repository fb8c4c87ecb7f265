import * as z from "zod/mini";
import { callApi } from "@/core/backend/callApi";
import { unwrap } from "@/core/backend/outcome";
import type { Entries } from "./entries";

const ingestReply = z.object({ knowledge_base_id: z.string() });
const refusalWithMissing = z.object({ details: z.object({ missing: z.array(z.string()) }) });

export interface KnowledgeText {
  text: string;
  source_label: "registration_qa" | "supporting_doc";
  /** Without it, the text begins a new knowledge base. */
  knowledge_base_id?: string;
}

export const ingestKnowledge = (text: KnowledgeText) =>
  unwrap(callApi("pageant-kb-ingest", text, { schema: ingestReply }));

export const registerContestant = (slug: string, entries: Entries, knowledgeBaseId: string | undefined) =>
  unwrap(
    callApi("pageant-contestant-register", {
      event_slug: slug,
      display_name: entries.name.trim(),
      country_code: entries.attribute,
      contestant_number: Number(entries.number),
      bio: entries.bio.trim() || null,
      knowledge_base_id: knowledgeBaseId ?? null,
    }),
  );

/** The requirements that a refused registration lacks, if that is why it was refused. */
export const missingIn = (error: unknown) => refusalWithMissing.safeParse(error).data?.details.missing;
