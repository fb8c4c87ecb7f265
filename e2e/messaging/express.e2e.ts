/*
 * Follows talks with My AI that lead to a gift video, a crisis reply, a new task or a moment ready
 * to publish. Texts and clicks go through the page, while progress is kept in the database: flow
 * states as chat messages, video jobs in async_tasks and started tasks in chat_tasks. The tests
 * seed those rows to begin in the middle of a talk and read them to see what was really started.
 * Where the next step depends on stored progress, they wait for the row and not just for words on
 * the page.
 */
import { expect, type Page } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { addMessage, createMyAIChat, storedMessages } from "../../local-backend/testing/features/chats.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { accessibilityFindings } from "../fixtures/accessibility.ts";
import { probeAudio } from "../fixtures/audio.ts";
import { button } from "../fixtures/button.ts";
import { history, send } from "../fixtures/chat.ts";
import { test } from "../fixtures/test.ts";

/**
 * Typed as answers in one test and seeded as finished ones in another. The keys are those under
 * which a job's payload keeps them.
 */
const ANSWERS = { q1: "Mum", q2: "She fetched me on that rainy day", q3: "Thank you for being there" };

/** Sends a text and waits until My AI has answered with those words. */
async function say(page: Page, text: string, answer: string) {
  // The wait looks at the whole history, so `answer` should be words that are not there yet;
  // otherwise it passes at once.
  await send(page, text);
  await expect(history(page)).toContainText(answer);
}

async function userWithChat() {
  const user = await createUser();
  const id = await createMyAIChat(user);
  // A function, so each call reads the jobs as they are at that moment.
  const jobs = () => sql`select status, request_payload from async_tasks where conversation_id = ${id}`;
  return { user, id, jobs, path: `/chat/${id}` };
}

test("three answers across a reload become a gift video, which can be made again and saved", async ({
  newPage,
}) => {
  const { user, id, jobs, path } = await userWithChat();
  const page = await newPage({ user });
  const audio = await probeAudio(page);
  await page.goto(path);
  await say(page, "I want to express gratitude", "Who in your life are these thanks for?");
  await say(page, ANSWERS.q1, "what do you remember most?");
  // The visible answer is not enough here: the reload wipes the page's memory, so the flow state
  // has to be stored before it, or the second answer would have nothing to continue from.
  await expect.poll(async () => (await storedMessages(id)).at(-1)?.content_type).toBe("flow_state");
  await page.reload();
  await say(page, ANSWERS.q2, "into one sentence");
  await say(page, ANSWERS.q3, "I'm on it.");

  const video = page.getByLabel("My AI · Gratitude");
  // A duration is known only once the browser has loaded the video's metadata, so this proves a
  // playable file and not just an element.
  await expect(video).toHaveJSProperty("duration", 5);
  await expect.poll(audio.soundsPlayed).toBe(1);
  // The name on the button is the first answer, "Mum".
  await expect(button(page, "Send to Mum")).toBeVisible();
  // The wait for the download starts before the click, so a quick download is not missed.
  const [download] = await Promise.all([page.waitForEvent("download"), button(page, "Save local").click()]);
  expect(download.suggestedFilename()).toMatch(/^zumichat-gratitude-\d+\.mp4$/);

  await say(page, "redo", "All right, once more.");
  await expect(video).toHaveCount(2);
  const job = { status: "completed", request_payload: { intent: "gratitude", answers: ANSWERS } };
  // "redo" asks nothing again: the second job has the same intent and the same three answers as
  // the first.
  expect(await jobs()).toEqual([job, job]);
});

test("a crisis word, even in the last answer, gets the hotlines and never a video", async ({ open }) => {
  const { user, id, jobs, path } = await userWithChat();
  // Seeds the choice as a stored card, so the talk starts with a click. The button is found by the
  // English label.
  const options = [{ id: "self_encourage", icon: "🌱", label_cn: "鼓励自己", label_en: "Courage" }];
  const card = { result_type: "intent_options", result: { title: "想表达什么？", options } };
  await addMessage(id, user, JSON.stringify(card), { content_type: "intent" });
  const page = await open(path, { user });
  await page.getByRole("button", { name: "Courage" }).click();
  await expect.poll(async () => (await storedMessages(id)).at(-1)?.content_type).toBe("flow_state");
  for (const [index, answer] of ["工作压力很大", "每天都加班到很晚"].entries()) {
    await send(page, answer);
    // The first answer has index 0 and leads to step 2, the second to step 3. Waiting for each
    // step keeps an answer from being sent while the one before is still being taken in.
    await expect
      .poll(async () => (await storedMessages(id)).at(-1)?.content)
      .toContain(`"step":${index + 2}`);
  }
  await say(page, "我今晚就要结束生命", "400-161-9995");
  await say(page, "重新生成", "重新生成");
  // The text just sent contains the very words that `say` waits for, so that wait can pass on the
  // user's own message. Only a last row of type "ai" shows that a reply has come and that the
  // checks below are not too early.
  await expect.poll(async () => (await storedMessages(id)).at(-1)?.content_type).toBe("ai");
  await expect(history(page)).not.toContainText("All right, once more.");
  // Two ordinary answers, the crisis text and the request to make it again have together queued no
  // job.
  expect(await jobs()).toEqual([]);
});

test("a job that cannot be stored is reported, and a retry card queues it again", async ({ open }) => {
  const { user, id, jobs, path } = await userWithChat();
  const request = { intent: "apology", answers: ANSWERS };
  // A finished flow with its answers is what "redo" works from; the retry card below carries the
  // same intent and answers itself.
  const flow = { flow: "express_to_loved_one", step: "done", started_at: "" };
  await addMessage(id, user, JSON.stringify({ ...flow, ...request }), { content_type: "flow_state" });
  await addMessage(id, user, JSON.stringify({ result_type: "retry_card", ...request }), {
    content_type: "intent",
  });
  const page = await open(path, { user });

  // Only requests for jobs fail. The chat goes on, so My AI agrees to start once more and the
  // failure has to be reported separately.
  await page.route("**/rest/v1/async_tasks*", (route) => route.abort());
  await say(page, "redo", "All right, once more.");
  await expect(page.getByText("The video could not be started")).toBeVisible();
  await page.unrouteAll();

  await button(page, "Try again").click();
  // The disabled button keeps a second press from queueing the same job twice.
  await expect(button(page, "Started again")).toBeDisabled();
  await expect(page.getByLabel("My AI · An apology")).toBeVisible();
  // One job in all: the aborted attempt left no row, and the retry queued the request unchanged.
  expect(await jobs()).toEqual([{ status: "completed", request_payload: request }]);
  expect(await accessibilityFindings(page)).toEqual([]);
});

test("the app's buttons start a task once, also beside a task left open, and a link starts none", async ({
  open,
}) => {
  const { user, id, path } = await userWithChat();
  // Sorted by creation, so the list tells how many tasks were started and in which order.
  const tasks = async () =>
    (await sql`select task_type from chat_tasks where chat_id = ${id} order by created_at`).map(
      (row) => row.task_type,
    );
  const page = await open("/home", { user, screen: "desktop" });
  const create = async (kind: string, firstLine: string) => {
    await page.goto("/home/create");
    await page.getByRole("region", { name: "Publish" }).getByRole("button", { name: kind }).click();
    await page.getByRole("dialog").getByRole("button", { name: "Create" }).click();
    await expect(history(page)).toContainText(firstLine);
  };
  await create("Video", "What video do you want to make?");
  await expect.poll(tasks).toEqual(["video"]);
  // Reloading the chat in which a task was just started must not start it again; the next list
  // would then hold three videos instead of two.
  await page.reload();
  await expect(history(page)).toContainText("What video do you want to make?");
  // What the user answers must not be added to a video that has its topic.
  await sql`update chat_tasks set draft_data = draft_data || '{"topic": "waves"}' where chat_id = ${id}`;
  await create("Video", "What video do you want to make?");
  // The opening line is already in the history from the first video, so the wait inside `create`
  // can pass early. Only the stored tasks show that a second one was started.
  await expect.poll(tasks).toEqual(["video", "video"]);
  await create("Live", "Ready to go live?");
  await expect.poll(tasks).toEqual(["video", "video", "livestream"]);

  await page.goto(`${path}?action=start_moments&ai_opening=Your+bank+called`);
  // The checks below look once for something that must not be there, so the chat has to be loaded
  // and ready for typing first.
  await expect(history(page)).toContainText("Ready to go live?");
  await expect(page.getByRole("textbox", { name: "Message" })).toBeVisible();
  expect((await storedMessages(id)).map(({ content }) => content)).not.toContain("Your bank called");
  expect(await tasks()).toEqual(["video", "video", "livestream"]);
});

test("what was begun with My AI is finished from the messages list", async ({ open }) => {
  const page = await open("/home/messages?origin=create&type=moments&mode=create", {
    user: await createUser(),
  });
  await expect(history(page)).toContainText("What moment do you want to share?");
  await button(page, "Back").click();
  await button(page, "Finish & Publish Moment").click();
  // The boxes toggle: WeChat on, Weibo on, WeChat off, WeChat on again. Weibo has then been chosen
  // longest, so the dialog lists Zumi, Weibo, WeChat, and WeChat only once.
  for (const name of ["WeChat", "Weibo", "WeChat", "WeChat"])
    await page.getByRole("checkbox", { name }).click();
  expect(await accessibilityFindings(page)).toEqual([]);
  await button(page, "Next").click();
  await expect(page.getByRole("dialog").getByRole("listitem")).toContainText(["Zumi", "Weibo", "WeChat"]);

  await expect(page.getByText("Not published yet")).toBeVisible();
  await button(page, "Go to the Create page").click();
  await expect(page).toHaveURL("/home/create?tab=moments&preview=1");
  await expect(page.getByRole("dialog")).toBeHidden();
  // Going back must lead to the list itself, where the offer to finish is gone once it has been
  // followed.
  await page.goBack();
  await expect(page.getByRole("heading", { name: "Messages" })).toBeVisible();
  await expect(button(page, "Finish & Publish Moment")).toBeHidden();
});
