import type { SeedContext } from "../context.ts";
import { demoUsers } from "../core.ts";

const { wei } = demoUsers;
const PROMPT = "黄昏时分的远山";

export async function seedSlides({ sql, admin, ports: { image } }: SeedContext) {
  // A real picture service would charge for it.
  if (!image.isStandIn) return;
  const bucket = admin.storage.from("generated-images");
  const png = await image.draw({ prompt: PROMPT, shape: "16:9" });
  const { error } = await bucket.upload("demo-hills.png", png, { contentType: "image/png", upsert: true });
  if (error) throw error;
  const picture = bucket.getPublicUrl("demo-hills.png").data.publicUrl;

  const [{ chat }] = await sql<
    [{ chat: string }]
  >`select private.find_or_create_personal_chat(${wei.id}, 'my_ai') as chat`;
  const say = (row: object) =>
    sql`insert into chat_messages ${sql({ conversation_id: chat, sender_id: wei.id, created_at: new Date(), ...row })}`;

  for (const task_type of ["image", "ppt"]) {
    const isImage = task_type === "image";
    await sql`
      insert into chat_tasks (user_id, chat_id, task_type, status, current_step, total_steps, result_url, completed_at)
      values (${wei.id}, ${chat}, ${task_type}, 'completed', 3, 3, ${isImage ? picture : null}, now())`;
    const card = { result_type: "task_card", task_type, handler: `task.${task_type}.start` };
    await say({ content_type: "intent", content: JSON.stringify({ ...card, result: card }) });
    if (isImage) await say({ content_type: "image", media_url: picture, metadata: { aspect_ratio: 16 / 9 } });
  }
}
