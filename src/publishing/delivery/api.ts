import { callApi } from "@/core/backend/callApi";
import { type NewRow, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import type { InputOf } from "@/core/backend/serverFunctions";
import { defineDeed } from "@/core/deeds/defineDeed";
import { performDeed } from "@/core/deeds/performDeed";

export async function mixSound(request: InputOf<"mux-av">): Promise<string> {
  const { muxedUrl, fallback, reason } = await unwrap(callApi("mux-av", request));
  if (fallback) throw new Error(reason);
  return muxedUrl;
}

const submission = defineDeed("submission", () => ({
  act: async (draft: NewRow<"publish_drafts">, id: string) =>
    void (await unwrap(supabase.from("publish_drafts").insert({ ...draft, id }))),
}));

export const submitForReview = (draft: NewRow<"publish_drafts">) => performDeed(submission(), draft);
