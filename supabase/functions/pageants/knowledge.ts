import type { ISql } from "postgres";
import { z } from "zod";
import { lengthOf } from "../_shared/catalogues/lengthOf.ts";
import { LONGEST_PAGEANT_KNOWLEDGE } from "../_shared/catalogues/textLimits.ts";
import { chunkText, packChunks } from "../_shared/chunks.ts";
import { okFalse, Refusal } from "../_shared/Refusal.ts";
import { userFunction } from "../_shared/serverFunction.ts";

const SOURCE = "pageant";

const labelSchema = z.enum(["registration_qa", "supporting_doc"]);
type Label = z.infer<typeof labelSchema>;

/** The public page joins the items with blanks, so a cut inside an answer would change it. */
const chunkAnswers = (text: string) => packChunks(text.split(/(?<=\n\n)(?=Q\d+:)/));

/** Adds to one of the owner's knowledge bases, or else to a new one. Gives its id. */
export async function storeKnowledge(
  sql: ISql,
  ownerId: string,
  label: Label,
  text: string,
  baseId?: string,
) {
  const chunks = label === "registration_qa" ? chunkAnswers(text) : chunkText(text);
  const [{ id }] = await sql<[{ id: string }]>`
    select private.add_knowledge(${ownerId}, ${baseId ?? null}, ${SOURCE}, ${label}, ${chunks}) as id`;
  return id;
}

/** The only part of a knowledge base that is published. */
export const readAnswers = (sql: ISql, baseId: string | null) => sql`
  select tags, content_text from act_knowledge_items
  where knowledge_base_id = ${baseId} and source = ${SOURCE} and tags ->> 'label' = 'registration_qa'
  order by position`;

export const ingestKnowledge = userFunction({
  name: "pageant-kb-ingest",
  input: z.object({
    text: z.string().trim(),
    source_label: labelSchema,
    knowledge_base_id: z.guid().nullish(),
  }),
  rateLimit: { calls: 20, seconds: 3600 },
  refusalForm: okFalse,
  async handle({ input: { text, source_label, knowledge_base_id }, sql, user }) {
    if (!text || lengthOf(text) > LONGEST_PAGEANT_KNOWLEDGE) throw new Refusal("invalid_text_length");
    // Answers that joined a registered base would be published without a review.
    if (source_label === "registration_qa" && knowledge_base_id) throw new Refusal("answers_need_a_new_base");

    const id = await storeKnowledge(sql, user.id, source_label, text, knowledge_base_id ?? undefined);
    return { ok: true, knowledge_base_id: id };
  },
});
