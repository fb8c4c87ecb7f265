import { sceneClip } from "../../../local-backend/stand-ins/video/sceneClip.ts";
import { BGM_BUCKET, BGM_TRACKS } from "../../functions/_shared/catalogues/musicTracks.ts";
import { storeGenerated } from "../../functions/studio/video/generatedVideos.ts";
import type { SeedContext } from "../context.ts";
import { demoUsers } from "../core.ts";
import { synthesiseTrack } from "./music.ts";

const { alice } = demoUsers;
const PROMPT = "the sun setting behind the hills of Kyoto";

async function fillMusicLibrary({ admin }: SeedContext) {
  for (const { key } of BGM_TRACKS) {
    const { error } = await admin.storage
      .from(BGM_BUCKET)
      .upload(`${key}.mp3`, synthesiseTrack(key), { upsert: true });
    if (error) throw error;
  }
}

export async function seedVideo(context: SeedContext) {
  const { sql, ports, settings } = context;
  const [video] = await Promise.all([sceneClip(ports.media, PROMPT, "16:9", 5), fillMusicLibrary(context)]);
  const clip = await storeGenerated(context, video, "mp4");
  const dispatch_id = crypto.randomUUID();
  await sql`
    insert into private.video_predictions (user_id, start_key, clip, status, video_url)
    values (${alice.id}, ${dispatch_id}, ${sql.json({ prompt: PROMPT })}, 'succeeded', ${clip})`;

  // A real speech service would not know this voice.
  if (!settings.ELEVENLABS_API_KEY)
    await sql`update users set voice_id = 'stand-in-alice' where user_id = ${alice.id}`;

  const [{ chat }] = await sql<
    [{ chat: string }]
  >`select private.find_or_create_personal_chat(${alice.id}, 'my_ai') as chat`;
  await sql`
    insert into chat_tasks (user_id, chat_id, task_type, status, current_step, total_steps, result_url, completed_at)
    values
      (${alice.id}, ${chat}, 'video', 'completed', 6, 6, ${clip}, now()),
      (${alice.id}, ${chat}, 'livestream', 'cancelled', 2, 3, null, now())`;

  const params = { prompt: PROMPT, aspect_ratio: "16:9", duration: 5 };
  const rows = [
    ["text", `Generate a widescreen clip of ${PROMPT}`],
    ["intent", JSON.stringify({ dispatch_id, result_type: "media_action", result: { params } })],
    ["intent", JSON.stringify({ result_type: "task_card", task_type: "video", handler: "task.video.start" })],
  ] as const;
  for (const [kind, content] of rows) {
    await sql`
      insert into chat_messages (conversation_id, sender_id, content_type, content, created_at)
      values (${chat}, ${alice.id}, ${kind}, ${content}, clock_timestamp())`;
  }
}
