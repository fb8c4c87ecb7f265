import { delay } from "../../../supabase/functions/_shared/delay.ts";
import { runJob, sql } from "../backend.ts";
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

const PROJECTS = {
  microfilm: ["microfilm_projects", "microfilm_project_id"],
  image: ["image_projects", "image_project_id"],
  ppt: ["ppt_projects", "ppt_project_id"],
} as const;

/** Starts a project as its panel does, by naming it in a task that is "generating". */
export async function startProject(
  user: TestUser,
  type: keyof typeof PROJECTS,
  columns: object,
  task?: { taskId: string; chatId: string },
) {
  const { taskId, chatId } = task ?? (await createTask(user, type));
  const [table, field] = PROJECTS[type];
  const project = { ...columns, user_id: user.id, task_id: taskId };
  const [{ id }] = await sql<[{ id: string }]>`insert into ${sql(table)} ${sql(project)} returning id`;
  const draft_data = { [field]: id, status_phase: "generating" };
  await user.client
    .from("chat_tasks")
    .update({ status: "generating", draft_data })
    .eq("id", taskId)
    .throwOnError();
  return { id, taskId, chatId };
}

/** Lets a minute pass in which no screen hurries the task's work on. */
export async function leaveAlone(taskId: string) {
  await sql`update private.studio_work set stepped_at = '-infinity' where task_id = ${taskId}`;
  // The job also carries on what other tests have left, which may take longer than a test has.
  await Promise.race([runJob("carry-on-studio-work"), stepTaken(taskId)]);
}

async function stepTaken(taskId: string) {
  const isAhead = () => sql`
    select from private.studio_work
    where task_id = ${taskId} and (seen_at is not null or stepped_at = '-infinity')`;
  while ((await isAhead()).count > 0) await delay(50);
}

export const download = async (address: string) => (await fetch(address)).blob();
