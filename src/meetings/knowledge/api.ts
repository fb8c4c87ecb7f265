import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";

const MOST_LISTED = 200;

const tagsSchema = z.object({ label: z._default(z.string(), "") });

/** The newest text first, each with its chunks in their order. */
export const knowledgeQuery = (sessionId: string) =>
  queryOptions({
    queryKey: ["session-knowledge", sessionId],
    async queryFn() {
      const session = await unwrap(
        supabase.from("act_sessions").select("knowledge_base_id").eq("id", sessionId).single(),
      );
      if (!session.knowledge_base_id) return [];
      const items = await unwrap(
        supabase
          .from("act_knowledge_items")
          .select("id, source, content_text, tags, created_at")
          .eq("knowledge_base_id", session.knowledge_base_id)
          .order("created_at", { ascending: false })
          .order("position")
          .limit(MOST_LISTED),
      );
      return items.map(({ tags, ...item }) => ({ ...item, ...tagsSchema.parse(tags) }));
    },
  });

export interface KnowledgeText {
  text: string;
  source_label: string | null;
  source_type: "manual" | "document";
}

export const ingestText = (session_id: string, text: KnowledgeText) =>
  unwrap(callApi("kb-ingest-text", { session_id, ...text }));
