/*
 * Seeds a chat with decks whose slides are written but which are not yet drawn, lets the client
 * draw them, and polls for the files in the chat and the final statuses. Drawing is started twice
 * at once to show that a deck still yields a single file. The cancelled deck has to stay as it
 * was.
 */
import "./device.ts";
import { expect, test } from "vitest";
import { drawHandedOver } from "@/studio/decks/useHandedOverDecks";
import { sql } from "../../../local-backend/testing/backend.ts";
import { createMyAIChat, storedMessages } from "../../../local-backend/testing/features/chats.ts";
import { signIn } from "./signIn.ts";

/**
 * Makes one deck per topic, one after the other, and the files are later expected in that order,
 * Tea before Coffee. The topic "Left" is special: its task is cancelled from the start.
 */
async function chatWithDecks(...topics: string[]) {
  const user = await signIn();
  const chatId = await createMyAIChat(user);
  for (const topic of topics) {
    const deckId = crypto.randomUUID();
    // One statement writes both rows: the task's new id flows into the deck's `task_id`. The
    // deck's id is made beforehand because the task's draft data names the deck in turn. The task
    // expired a day ago, so drawing must also work for tasks past their expiry.
    await sql`
      with task as (
        insert into chat_tasks (user_id, chat_id, task_type, status, draft_data, expires_at)
        values (${user.id}, ${chatId}, 'ppt', ${topic === "Left" ? "cancelled" : "generating"},
          ${sql.json({ ppt_project_id: deckId })}, now() - interval '1 day')
        returning id
      )
      insert into ppt_projects (id, user_id, task_id, topic, target_slide_count, template_key, status)
      select ${deckId}, ${user.id}, id, ${topic}, 3, 'creative', 'assembling' from task`;
    // As many slides as the deck's `target_slide_count` asks for.
    await sql`
      insert into ppt_slides (project_id, slide_index, slide_type, title)
      select ${deckId}, index, 'content', 'Slide' from generate_series(1, 3) as index`;
  }
  const files = async () => (await storedMessages(chatId)).map(({ content }) => content?.split("\n")[0]);
  const statuses = () => sql`
    select topic, deck.status, task.status as task from ppt_projects as deck join chat_tasks as task on task.id = task_id
    where chat_id = ${chatId} order by topic`;
  return { chatId, files, statuses };
}

test("each deck that was handed over to a chat gets its file there once, and one that was left none", async () => {
  const { chatId, files, statuses } = await chatWithDecks("Tea", "Left", "Coffee");
  // Both calls see the same two decks to draw. Without a rule for who takes a deck, Tea and Coffee
  // could each be posted twice.
  await Promise.all([drawHandedOver(chatId), drawHandedOver(chatId)]);
  await expect.poll(files).toEqual(["📎 Tea.pptx", "📎 Coffee.pptx"]);
  await expect.poll(statuses).toEqual([
    { topic: "Coffee", status: "done", task: "completed" },
    { topic: "Left", status: "assembling", task: "cancelled" },
    { topic: "Tea", status: "done", task: "completed" },
  ]);
});
