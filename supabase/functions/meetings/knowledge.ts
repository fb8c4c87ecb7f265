import { z } from "zod";
import { chunkText } from "../_shared/chunks.ts";
import { userFunction } from "../_shared/serverFunction.ts";

export const ingestText = userFunction({
  name: "kb-ingest-text",
  input: z.object({
    session_id: z.guid(),
    text: z.string().trim().min(5).max(200_000),
    source_label: z.string().trim().max(255).nullish(),
    source_type: z.enum(["manual", "document"]).default("manual"),
  }),
  rateLimit: { calls: 60, seconds: 3600 },
  async handle({ input: { session_id, text, source_label, source_type }, sql, user }) {
    const chunks = chunkText(text);
    await sql`
      select private.add_session_knowledge(${user.id}, ${session_id}, ${source_type}, ${source_label || null}, ${chunks})`;
    return { chunks: chunks.length };
  },
});
