import { queryOptions, skipToken } from "@tanstack/react-query";
import * as z from "zod/mini";
import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { explainFailure } from "@/core/backend/explainFailure";
import { unwrap } from "@/core/backend/outcome";
import { AVATAR_FRAMINGS, MY_AI_AVATAR_TEMPLATES } from "./catalogue";
import { avatarSourceOf, EMPTY_LOOK, type Look } from "./look";

const storedSource = z.catch(z.enum(["template", "upload", "mixed"]), "mixed");

const avatars = () => supabase.from("my_ai_avatars");

/** Empty without a row. */
async function loadMyAIAvatar(userId: string): Promise<Look> {
  const data = await unwrap(avatars().select().eq("user_id", userId).eq("is_active", true).maybeSingle());
  if (!data) return EMPTY_LOOK;
  return {
    pictures: { head: data.head_url, half: data.half_url, full: data.full_url },
    templateId: data.template_id,
    source: storedSource.parse(data.source),
  };
}

export const myAIAvatarQuery = (userId: string | undefined) =>
  queryOptions({
    queryKey: ["my_ai_avatar", userId],
    queryFn: userId ? () => loadMyAIAvatar(userId) : skipToken,
    gcTime: 0,
  });

/** Writes the user's one active row. Rejects on a failure. */
export async function saveMyAIAvatar(userId: string, { pictures, templateId }: Look) {
  const source = avatarSourceOf(pictures, templateId);
  const row = {
    head_url: pictures.head,
    half_url: pictures.half,
    full_url: pictures.full,
    source,
    template_id: source === "template" ? templateId : null,
  };
  const updated = await unwrap(
    avatars().update(row).eq("user_id", userId).eq("is_active", true).select("id"),
  );
  if (updated.length === 0) await unwrap(avatars().insert({ ...row, user_id: userId, is_active: true }));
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
