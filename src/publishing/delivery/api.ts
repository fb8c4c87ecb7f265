import { type NewRow, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { defineDeed } from "@/core/deeds/defineDeed";
import { performDeed } from "@/core/deeds/performDeed";

const submission = defineDeed("submission", () => ({
  act: async (draft: NewRow<"publish_drafts">, id: string) =>
    void (await unwrap(supabase.from("publish_drafts").insert({ ...draft, id }))),
}));

export const submitForReview = (draft: NewRow<"publish_drafts">) => performDeed(submission(), draft);
