/*
 * Drives a My AI chat in the browser to check how offers and typed wishes turn into tasks such as
 * livestreams, videos, slides and images. A test makes a fresh user and chat, puts the starting
 * state in place through stored messages, `chat_tasks` rows or text sent from the page, then
 * presses the buttons a person would. Results are checked both on screen and in the database. Rows
 * inserted before `open` are what the page finds on loading, while a result added afterwards has
 * to reach a chat that is already on screen.
 */
import { expect } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { addMessage, createMyAIChat } from "../../local-backend/testing/features/chats.ts";
import { createUser, type TestUser } from "../../local-backend/testing/users.ts";
import { answer, button, press } from "../fixtures/button.ts";
import { chooseFromMenu, message, send } from "../fixtures/chat.ts";
import { holdBack } from "../fixtures/holdBack.ts";
import { test } from "../fixtures/test.ts";

/**
 * The result is serialised into the text of an ordinary chat message, and the "intent" content
 * type sets it apart from something the user typed.
 */
const addResult = (chatId: string, user: TestUser, result: object) =>
  addMessage(chatId, user, JSON.stringify(result), { content_type: "intent" });

/**
 * Gives the user's rooms whatever their status, so an empty list proves that no room was left
 * behind at all, not merely that none is live.
 */
const roomsOf = ({ id }: TestUser) =>
  sql`select title, host_language, status from live_rooms where host_user_id = ${id}`;
/**
 * Anchored at the end, so the address must finish with the host role; a viewer's address for the
 * same room would not match.
 */
const HOST_VIEW = /\/home\/live\/[\w-]+\?role=host$/;

test("a question leads to a card, whose wizard goes live only with the microphone", async ({ open }) => {
  const user = await createUser();
  const chatId = await createMyAIChat(user);
  await addResult(chatId, user, { result_type: "task_confirmation", result: { task_type: "livestream" } });
  const page = await open(`/chat/${chatId}`, { user, permissions: ["microphone"] });
  await press(page, "Yes");
  await press(page, /Go Live Tap to start/);
  await expect(message(page, /^👆 Enter a title/)).toBeVisible();

  // Spaces around a title do not count: " T " comes down to one character and keeps the button
  // disabled, while " Tea " passes and is stored as "Tea".
  await page.getByRole("textbox", { name: "Title" }).fill(" T ");
  await expect(button(page, "Next →")).toBeDisabled();
  await page.getByRole("textbox", { name: "Title" }).fill(" Tea ");
  await press(page, "Next →");
  await press(page, "日本語");
  await press(page, "Next →");

  // The replacement sits on the object itself and hides the browser's own method. Its first call
  // deletes it again, so one press of "Go Live" is refused and the next reaches the real
  // microphone, for which permission was granted on opening.
  await page.evaluate(() => {
    navigator.mediaDevices.getUserMedia = () => {
      Reflect.deleteProperty(navigator.mediaDevices, "getUserMedia");
      return Promise.reject(new DOMException("Refused once", "NotAllowedError"));
    };
  });
  await press(page, "Go Live");
  await expect(page.getByText("Microphone permission is required")).toBeVisible();
  // The refusal must come before a room is created, otherwise a live room without a host would
  // remain.
  expect(await roomsOf(user)).toEqual([]);

  // Whoever waited for that reply too, and went back meanwhile, would be put on air from elsewhere.
  const stored = await holdBack(page, "**/chat_tasks*", "PATCH");
  await press(page, "Go Live");
  // The host view has to appear before `stored()` is called, which shows that going live does not
  // wait for the task's update.
  await expect(page).toHaveURL(HOST_VIEW);
  expect(await roomsOf(user)).toEqual([{ title: "Tea", host_language: "ja", status: "live" }]);
  await stored();
  expect(await sql`select status from chat_tasks where chat_id = ${chatId}`).toEqual([
    { status: "completed" },
  ]);
});

test("whoever gives up a broadcast while it is being made is not on air, and leaves no room", async ({
  open,
}) => {
  const user = await createUser();
  const chatId = await createMyAIChat(user);
  // The draft already has its title and stands at step 3, so "Go Live" can be pressed without
  // walking through the wizard.
  await sql`
    insert into chat_tasks (user_id, chat_id, task_type, draft_data, current_step)
    values (${user.id}, ${chatId}, 'livestream', '{"title": "Tea"}', 3)`;
  const page = await open(`/chat/${chatId}`, { user, permissions: ["microphone"] });
  // In the first round the room's creation is held while the exit question is merely open. That
  // alone gives up the broadcast: the room must be gone before "Keep it" is answered.
  let made = await holdBack(page, "**/live_rooms?*");
  await press(page, "Go Live");
  await press(page, "Exit task");
  await made();
  // Polled because the room may exist for a moment after the held request completes, until the
  // page removes it.
  await expect.poll(() => roomsOf(user)).toEqual([]);
  await answer(page, "Keep it");

  made = await holdBack(page, "**/live_rooms?*");
  // The second round confirms the exit. The task's own update is held as well, so the room has to
  // disappear without waiting for the task to be closed.
  const closed = await holdBack(page, "**/chat_tasks*", "PATCH");
  await press(page, "Go Live");
  await press(page, "Exit task");
  await answer(page, "Exit task");
  await made();
  await expect.poll(() => roomsOf(user)).toEqual([]);
  await closed();
  // A late reply about the room must not carry the user off to the host view.
  await expect(page).toHaveURL(`/chat/${chatId}`);
});

test("a card starts its own task beside one that was left long ago, and an offer asks before it switches", async ({
  open,
}) => {
  const user = await createUser();
  const chatId = await createMyAIChat(user);
  // The blog task is still open but a day old, so the news card starts without a question. The
  // news task is then current, which is why the video offer has to ask.
  await sql`
    insert into chat_tasks (user_id, chat_id, task_type, updated_at)
    values (${user.id}, ${chatId}, 'blog', now() - interval '1 day')`;
  await addResult(chatId, user, { result_type: "task_card", task_type: "news" });
  const params = { topic: "dogs on skates" };
  await addResult(chatId, user, {
    result_type: "task_action",
    result: { handler: "task.video.start", params },
  });
  const page = await open(`/chat/${chatId}`, { user });
  await press(page, /Submit News/);
  await expect(page.getByText("📰 Submit news")).toBeVisible();
  await expect(message(page, /What's the news\?/)).toBeVisible();

  await press(page, "Start");
  await press(page.getByRole("alertdialog", { name: 'Switch to "Video" task?' }), "Switch");
  await expect(message(page, 'Switched to "video" task')).toBeVisible();
  // The topic travels from the offer's `params` through the switch into the new task.
  await expect(message(page, /^Let's make it: "dogs on skates"/)).toBeVisible();
});

test("a question can be answered while a film is being made, which goes on", async ({ open }) => {
  const user = await createUser();
  const chatId = await createMyAIChat(user);
  const page = await open(`/chat/${chatId}`, { user });
  await send(page, "Make a short film about two cats");
  await press(page, "Generate");
  // Waiting for this button makes sure the film is in production before the next offer arrives.
  await expect(button(page, "Stop and edit")).toBeVisible();
  await addResult(chatId, user, { result_type: "task_confirmation", result: { task_type: "ppt" } });
  await press(page, "Yes");
  await press(page, /PPT Task Tap to start/);
  await expect(page.getByRole("textbox", { name: /^Topic/ })).toBeVisible();
  // Sorted by creation, the film comes first. Its status must still be "generating" while the
  // slides are a draft beside it.
  expect(
    await sql`select task_type, status from chat_tasks where chat_id = ${chatId} order by created_at`,
  ).toEqual([
    { task_type: "microfilm", status: "generating" },
    { task_type: "ppt", status: "drafting" },
  ]);
});

test("a wish fills the form of its task, and is not offered again while that is made, nor afterwards", async ({
  open,
}) => {
  const user = await createUser();
  const page = await open(`/chat/${await createMyAIChat(user)}`, { user });
  const form = page.getByRole("textbox", { name: /^What to draw/ });
  await send(page, "Draw me a red fox in the snow");
  await expect(form).toHaveValue("a red fox in the snow");
  // The reload shows that the wish was stored with the task and not just typed into the form.
  await page.reload();
  await expect(form).toHaveValue("a red fox in the snow");
  await press(page, "Generate");
  await expect(message(page, "✓ Started")).toBeVisible();

  await press(page, "Done");
  await page.reload();
  await expect(message(page, "✓ Started")).toBeVisible();
  // After "Done" the old wish is still in the history, and reading it again must not bring back
  // its offer.
  await expect(button(page, "Start")).toBeHidden();
  await send(page, "Draw me a dog");
  await expect(form).toHaveValue("a dog");
});

test("a draft from days ago is taken up again from the chat's menu", async ({ open }) => {
  const user = await createUser();
  const chatId = await createMyAIChat(user);
  await sql`
    insert into chat_tasks (user_id, chat_id, task_type, draft_data, updated_at)
    values (${user.id}, ${chatId}, 'image', '{"topic": "a red fox"}', now() - interval '3 days')`;
  const page = await open(`/chat/${chatId}`, { user });
  // With a draft three days old, the test goes through the history to reach the form again, and
  // the stored topic must fill it.
  await chooseFromMenu(page, "Task history");
  await press(page, /^Image task/);
  await expect(page.getByRole("textbox", { name: /^What to draw/ })).toHaveValue("a red fox");
});

test("a titled broadcast is opened from its card", async ({ open }) => {
  const user = await createUser();
  const page = await open(`/chat/${await createMyAIChat(user)}`, { user, permissions: ["microphone"] });
  await send(page, 'Host a livestream called "Tea"');
  // The title came with the wish, so the language is the one thing left to choose; "Français" is
  // stored as "fr".
  await press(page, "Français");
  await press(page, "Go live");
  await expect(page).toHaveURL(HOST_VIEW);
  expect(await roomsOf(user)).toEqual([{ title: "Tea", host_language: "fr", status: "live" }]);
});

test("a text that is sent right behind the wish for a video describes that video", async ({ open }) => {
  const user = await createUser();
  const chatId = await createMyAIChat(user);
  const page = await open(`/chat/${chatId}`, { user });
  // A slow connection, on which the task takes longer to open than the next text to be stored.
  await page.route("**/rest/v1/chat_tasks*", async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 1000));
    // `fallback` hands the request on after its second of delay, so requests are late but not
    // lost.
    await route.fallback();
  });
  // The first text opens the task and is no part of the brief. The two that follow must both
  // arrive, in the order sent and joined by a line break.
  for (const text of ["make a video", "A cat walks on the beach", "It wears a hat"]) await send(page, text);
  await expect
    .poll(
      () => sql`select draft_data ->> 'creative_brief' as brief from chat_tasks where chat_id = ${chatId}`,
    )
    .toEqual([{ brief: "A cat walks on the beach\nIt wears a hat" }]);
});
