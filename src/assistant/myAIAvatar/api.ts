import { queryOptions, skipToken } from "@tanstack/react-query";
import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { explainFailure } from "@/core/backend/explainFailure";
import { unwrap } from "@/core/backend/outcome";
import { COUNT_ONLY, countOf } from "@/core/backend/rows";
import type { Edits } from "@/core/editing/draft";
import { saveEdits } from "@/core/editing/saveEdits";
import { AVATAR_FRAMINGS, MY_AI_AVATAR_TEMPLATES } from "./catalogue";
import { EMPTY_LOOK, type StoredLook } from "./look";

const avatars = () => supabase.from("my_ai_avatars");

async function loadMyAIAvatar(userId: string): Promise<StoredLook> {
  const row = await unwrap(avatars().select().eq("user_id", userId).eq("is_active", true).maybeSingle());
  return row ?? EMPTY_LOOK;
}

export const myAIAvatarQuery = (userId: string | undefined) =>
  queryOptions({
    queryKey: ["my_ai_avatar", userId],
    queryFn: userId ? () => loadMyAIAvatar(userId) : skipToken,
    gcTime: 0,
  });

/** How many contestant's pages show this look to everyone. */
export const contestPagesQuery = (avatar_id: string | undefined) =>
  queryOptions({
    queryKey: ["my_ai_avatar", "contest_pages", avatar_id],
    queryFn: avatar_id
      ? () =>
          countOf(
            supabase
              .from("pageant_contestants")
              .select("id", COUNT_ONLY)
              .eq("avatar_id", avatar_id)
              .neq("status", "pending"),
          )
      : skipToken,
  });

/** Writes the user's one active row. Rejects on a failure. */
export async function saveMyAIAvatar(user_id: string, look: StoredLook, edits: Edits<StoredLook>) {
  if (look.id) await saveEdits("my_ai_avatars", { id: look.id }, edits);
  else await unwrap(avatars().insert({ ...look, user_id, is_active: true }));
}

export const TEMPLATE_PICTURES = MY_AI_AVATAR_TEMPLATES.flatMap(({ id }) =>
  AVATAR_FRAMINGS.map((framing) => ({ id, framing })),
);

/** Asks for one picture at a time, as each can take long, and goes on past a failure. */
export async function generateAvatarTemplates(onProgress: (done: number) => void) {
  const outcome = { generated: 0, skipped: 0, errors: [] as string[] };
  for (const [index, { id, framing }] of TEMPLATE_PICTURES.entries()) {
    const request = { template_ids: [id], views: [framing], force: false };
    const { data, error } = await callApi("generate-avatar-templates", request);
    if (error) outcome.errors.push(explainFailure(error));
    outcome.skipped += data?.skipped.length ?? 0;
    for (const picture of data?.generated ?? []) {
      if (picture.ok) outcome.generated++;
      else if (picture.error) outcome.errors.push(picture.error);
    }
    onProgress(index + 1);
  }
  return outcome;
}
