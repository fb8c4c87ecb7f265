/*
 * Measures what a chat page costs around a video task: how many panel scripts it fetches while
 * there is no task, and how many message rows are drawn again as the progress ticks. One page goes
 * through both in order, so the listener and the draw counter are in place before it loads, and
 * each figure is read at its own moment.
 */
import assert from "node:assert/strict";
import { button } from "../e2e/fixtures/button.ts";
import { message } from "../e2e/fixtures/chat.ts";
import { addMessage, createMyAIChat } from "../local-backend/testing/features/chats.ts";
import { createUser } from "../local-backend/testing/users.ts";
import { launchBrowser } from "./tools/browser.ts";
import type { Figure } from "./tools/figure.ts";
import { watchRowDraws } from "./tools/rowDraws.ts";

const PANEL_CODE = /\/(VideoTaskFlow|\w+Task(Panel|Wizard))-[^/]+\.js$/;

export async function measure(): Promise<Figure[]> {
  await using browser = await launchBrowser();
  const user = await createUser();
  const chatId = await createMyAIChat(user);
  await addMessage(chatId, user, "An earlier line");
  const page = await browser.newPage({ user });
  const panels: string[] = [];
  page.on("request", (request) => PANEL_CODE.test(request.url()) && panels.push(request.url()));
  const takeDraws = await watchRowDraws(page);

  await page.goto(`/chat/${chatId}`);
  await message(page, "An earlier line").waitFor();
  // Read before the task is inserted, since the same list grows once the panel loads.
  const withoutTask = panels.length;

  const draft_data = { topic: "[stall]", status_phase: "generating" };
  const task = { user_id: user.id, chat_id: chatId, task_type: "video", draft_data };
  await user.client.from("chat_tasks").insert(task).throwOnError();
  await button(page, "Pause").waitFor();
  assert(panels.length > withoutTask, "The panel's code must be seen to load");
  // Matches 3% to 9%. Taking the draws here also empties the list, so the figure below covers only
  // the ticks from then until 10% to 19% shows.
  await page.getByText(/^[3-9]% ·/).waitFor();
  assert((await takeDraws()).length > 0, "The rows' first draws must be seen");
  await page.getByText(/^1\d% ·/).waitFor();

  return [
    { name: "Panels fetched by a chat without a task", value: withoutTask, atMost: 0 },
    { name: "Rows drawn again while a video's progress ticks", value: (await takeDraws()).length, atMost: 0 },
  ];
}
