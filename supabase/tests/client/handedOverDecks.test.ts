import "./device.ts";
import { expect, test } from "vitest";
import { drawHandedOver } from "@/studio/decks/useHandedOverDecks";
import { sql } from "../../../local-backend/testing/backend.ts";
import { createMyAIChat, storedMessages } from "../../../local-backend/testing/features/chats.ts";
import { signIn } from "./signIn.ts";

async function chatWithDecks(...topics: string[]) {
  const user = await signIn();
  const chatId = await createMyAIChat(user);
  for (const topic of topics) {
    const [deck] = await sql<[{ id: string; task_id: string }]>`
      with task as (
        insert into chat_tasks (user_id, chat_id, task_type, status, expires_at)
        values (${user.id}, ${chatId}, 'ppt', ${topic === "Left" ? "cancelled" : "generating"}, now() - interval '1 day')
        returning id
      ), deck as (
        insert into ppt_projects (user_id, task_id, topic, target_slide_count, template_key, status)
        select ${user.id}, id, ${topic}, 3, 'creative', 'assembling' from task
        returning id, task_id
      )
      select * from deck`;
    await sql`
      update chat_tasks set draft_data = ${sql.json({ ppt_project_id: deck.id })} where id = ${deck.task_id}`;
    await sql`
      insert into ppt_slides (project_id, slide_index, slide_type, title)
      select ${deck.id}, index, 'content', 'Slide' from generate_series(1, 3) as index`;
  }
  const files = async () => (await storedMessages(chatId)).map(({ content }) => content?.split("\n")[0]);
  const statuses = () => sql`
    select topic, deck.status, task.status as task from ppt_projects as deck join chat_tasks as task on task.id = task_id
    where chat_id = ${chatId} order by topic`;
  return { chatId, files, statuses };
}

test("each deck that was handed over to a chat gets its file there once, and one that was left none", async () => {
  const { chatId, files, statuses } = await chatWithDecks("Tea", "Left", "Coffee");
  await Promise.all([drawHandedOver(chatId), drawHandedOver(chatId)]);
  await expect.poll(files).toEqual(["📎 Tea.pptx", "📎 Coffee.pptx"]);
  await expect.poll(statuses).toEqual([
    { topic: "Coffee", status: "done", task: "completed" },
    { topic: "Left", status: "assembling", task: "cancelled" },
    { topic: "Tea", status: "done", task: "completed" },
  ]);
});
