import { sql } from "../backend.ts";
import type { TestUser } from "../users.ts";
import { createMyAIChat } from "./chats.ts";

/** What the video stand-in was asked to make with these words in the prompt. */
export async function clipsOrdered(words: string) {
  const rows = await sql`
    select request from stand_ins.records
    where port = 'videoGeneration' and strpos(request ->> 'prompt', ${words}) > 0 order by id`;
  return rows.map(({ request }) => request);
}

export const giveVoice = ({ id }: TestUser) =>
  sql`update users set voice_id = ${`voice-${id}`} where user_id = ${id}`;

/** An open task in the user's My AI chat. */
export async function createTask(user: TestUser, task_type: string, draft_data = {}) {
  const chatId = await createMyAIChat(user);
  const task = { user_id: user.id, chat_id: chatId, task_type, draft_data };
  const { data } = await user.client.from("chat_tasks").insert(task).select("id").single().throwOnError();
  return { taskId: data.id, chatId };
}

export const download = async (address: string) => (await fetch(address)).blob();
