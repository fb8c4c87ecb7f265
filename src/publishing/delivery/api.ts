import { callApi } from "@/core/backend/callApi";
import { type NewRow, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { queryClient } from "@/core/backend/queryClient";

/** The same video and sounds are mixed once, however many places the result goes to. */
export function mixSound(request: {
  video_url: string;
  voiceover_url: string | null;
  music_url: string | null;
}) {
  return queryClient.fetchQuery({
    queryKey: ["mixed-video", request],
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: Number.POSITIVE_INFINITY,
    retry: false,
    async queryFn() {
      const { muxedUrl, fallback, reason } = await unwrap(callApi("mux-av", request));
      if (fallback) throw new Error(reason);
      return muxedUrl;
    },
  });
}

export const submitForReview = (draft: NewRow<"publish_drafts">) =>
  unwrap(supabase.from("publish_drafts").insert(draft));
