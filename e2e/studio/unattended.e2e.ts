import { expect } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { createMyAIChat } from "../../local-backend/testing/features/chats.ts";
import { createTask, leaveAlone, startProject } from "../../local-backend/testing/features/video.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { answer, button, press } from "../fixtures/button.ts";
import { history, message, send } from "../fixtures/chat.ts";
import { test } from "../fixtures/test.ts";

test("what was started goes on with the browser closed, and another device finds the films and completes the slides", async ({
  open,
}) => {
  test.slow();
  const user = await createUser();
  const chatId = await createMyAIChat(user);
  const page = await open(`/chat/${chatId}`, { user });
  await send(page, "make a video");
  await send(page, "a cat walks, widescreen, 10 s");
  await expect(page.getByText("🎬 Video task · Planning")).toBeVisible();
  await send(page, "start");
  await expect(message(page, /^Okay, generating a video of 8 seconds instead of 10…/)).toBeVisible();
  await expect(page.getByText("🎬 Video task · Generating")).toBeVisible();

  await send(page, "make a microfilm");
  await press(page, "Switch task");
  await page.getByRole("textbox", { name: "Story" }).fill("A lost puppy");
  await press(page, "30s");
  await press(page, "Generate");
  await expect(page.getByText("🎬 Microfilm · Generating")).toBeVisible();
  await send(page, "make a PPT");
  await answer(page, "Switch");
  await page.getByRole("textbox", { name: /^Topic/ }).fill("Tea");
  await press(page, "Generate");
  await expect(page.getByText("📊 PPT · Generating")).toBeVisible();
  await page.context().close();

  const working = () =>
    sql`select task_id from private.studio_work join chat_tasks on id = task_id where user_id = ${user.id}`;
  // A step that a screen had hurried on may still be running.
  await expect(async () => {
    for (const { task_id } of await working()) await leaveAlone(task_id);
    expect(await working()).toEqual([]);
  }).toPass({ timeout: 60_000 });

  const device = await open("/home/messages", { user });
  await expect(
    device.getByText(/^(📊 The slides on "Tea"|🎬 Your microfilm|Done! Take a look)/),
  ).toBeVisible();
  const download = device.waitForEvent("download", { timeout: 60_000 });
  await device.goto(`/chat/${chatId}`);
  expect((await download).suggestedFilename()).toBe("Tea.pptx");
  await expect(device.getByText("Generated 8 slides · file downloaded")).toBeVisible();
  const elsewhere = await open(`/chat/${chatId}`, { user });
  const again = elsewhere.waitForEvent("download");
  await history(elsewhere).getByRole("link", { name: "Tea.pptx" }).click();
  expect((await again).suggestedFilename()).toBe("Tea.pptx");

  await press(device, "Done");
  const film = device.getByRole("region", { name: "A lost puppy" });
  await expect(film.locator("video")).toBeVisible();
  await press(film, "Done");
  await expect(device.getByRole("region", { name: "Video studio" }).locator("video")).toBeVisible();
});

test("a form closes at once, and work in progress only after a question, which also leads back to the form", async ({
  open,
}) => {
  const user = await createUser();
  const page = await open(`/chat/${await createMyAIChat(user)}`, { user });
  // Without these requests the film is not finished before the test is.
  await page.route("**/functions/v1/microfilm-orchestrator", (route) => route.abort());
  const story = page.getByRole("textbox", { name: "Story" });

  await send(page, "make a microfilm");
  await expect(story).toBeVisible();
  await press(page, "Close");
  await expect(story).toBeHidden();

  await send(page, "make a microfilm");
  await story.fill("A lost puppy");
  await press(page, "180s");
  await press(page, "Generate");
  await press(page, "Stop and edit");
  await answer(page, "Stop and edit");
  await expect(story).toHaveValue("A lost puppy");
  await expect(button(page, "180s")).toHaveAttribute("aria-pressed", "true");
  expect(
    await sql`select status from chat_tasks where user_id = ${user.id} order by created_at`,
  ).toMatchObject([{ status: "cancelled" }, { status: "cancelled" }, { status: "drafting" }]);

  await press(page, "30s");
  await press(page, "Generate");
  await expect(page.getByText("🎬 Microfilm · Generating")).toBeVisible();
  const question = page.getByRole("alertdialog", { name: /^Exit current task/ });
  await press(page, "Close");
  await press(question, "Keep it");
  await expect(page.getByText("🎬 Microfilm · Generating")).toBeVisible();
  await press(page, "Close");
  await press(question, "Exit task");
  await expect(page.getByText(/🎬 Microfilm ·/)).toBeHidden();
});

test("what is filled in stays while other work ends, and over a reload", async ({ open }) => {
  const user = await createUser();
  const { chatId, taskId } = await createTask(user, "video", { topic: "waves", status_phase: "generating" });
  const [task] = await sql<[{ taskId: string }]>`
    insert into chat_tasks (user_id, chat_id, task_type) values (${user.id}, ${chatId}, 'ppt') returning id as "taskId"`;
  const brief = { topic: "Tea", target_slide_count: 3, template_key: "creative" };
  const deck = await startProject(user, "ppt", brief, { ...task, chatId });
  const page = await open(`/chat/${chatId}`, { user });
  // Without a screen that hurries them, they are finished when the test says so.
  await page.route(/video-task-advance|ppt-orchestrator/, (route) => route.abort());
  await send(page, "go live");
  await answer(page, "Switch");
  const title = page.getByRole("textbox", { name: "Title" });
  await title.fill("Evening tea");
  const made = history(page)
    .locator("video")
    .or(history(page).getByRole("link", { name: /^Tea\.pptx/ }));
  await expect
    .poll(
      async () => {
        for (const id of [taskId, deck.taskId]) await leaveAlone(id);
        return made.count();
      },
      { timeout: 60_000 },
    )
    .toBe(2);
  await expect(title).toHaveValue("Evening tea");
  await page.reload();
  await expect(title).toHaveValue("Evening tea");

  await send(page, "make a PPT");
  await answer(page, "Switch");
  const topic = page.getByRole("textbox", { name: /^Topic/ });
  await topic.fill("Tea");
  await press(page, "12");
  await page.reload();
  await expect(topic).toHaveValue("Tea");
  await expect(button(page, "12")).toHaveAttribute("aria-pressed", "true");
});
