/*
 * Shows one short video in two places: as a publishing task with an output for each target, and as
 * a success card in a chat with the assistant. The clip is uploaded first because both rows carry
 * its public address.
 */
import { sceneClip } from "../../local-backend/stand-ins/video/sceneClip.ts";
import { GIFT_VIDEO_MOODS } from "../functions/studio/giftVideoBrief.ts";
import type { SeedContext } from "./context.ts";
import { demoUsers } from "./core.ts";

const { sofia } = demoUsers;
const CAPTION = "Un minuto de calma antes de empezar el día 🌅";
const OUTSIDE = ["youtube", "instagram"];

export async function seedPublishing({ sql, admin, ports }: SeedContext) {
  const bucket = admin.storage.from("short-videos");
  const path = `${sofia.id}/demo-calm.mp4`;
  const clip = await sceneClip(ports.media, CAPTION, "9:16", 4);
  const { error } = await bucket.upload(path, clip, { upsert: true });
  if (error) throw error;
  const video = bucket.getPublicUrl(path).data.publicUrl;

  // `unnest` turns the task's targets into one output each: zumi is queued, while youtube and
  // instagram are already published.
  await sql`
    with task as (
      insert into video_publish_tasks (user_id, source_video_url, languages, targets)
      values (${sofia.id}, ${video}, '{es}', ${["zumi", ...OUTSIDE]}) returning id, targets
    )
    insert into video_publish_outputs (task_id, language, target, description, status)
    select id, 'es', target, ${CAPTION}, case target when 'zumi' then 'queued' else 'published' end
    from task, unnest(targets) as target`;

  const card = {
    result_type: "success_card",
    intent: "blessing",
    video_url: video,
    q1_answer: "Lucía",
    draft_data: { creative_brief: GIFT_VIDEO_MOODS.blessing.en },
  };
  // The card is stored as JSON text, and the chat is found or created within the same insert.
  await sql`
    insert into chat_messages (conversation_id, sender_id, content_type, content)
    values (private.find_or_create_personal_chat(${sofia.id}, 'my_ai'), ${sofia.id}, 'intent', ${JSON.stringify(card)})`;
}
