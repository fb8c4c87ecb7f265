import { expect } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { ring } from "../../local-backend/testing/features/calls.ts";
import {
  addMessage,
  createDirectChat,
  createMyAIChat,
  storedMessages,
} from "../../local-backend/testing/features/chats.ts";
import { liveMeeting } from "../../local-backend/testing/features/meetings.ts";
import { storeClip } from "../../local-backend/testing/features/publishing.ts";
import { feedSpeech } from "../../local-backend/testing/features/speech.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { probeAudio } from "../fixtures/audio.ts";
import { button, press } from "../fixtures/button.ts";
import { takeCameraAway, withProbes } from "../fixtures/media.ts";
import { test } from "../fixtures/test.ts";
import { callByLink, callWith } from "./calling.ts";

test("a call that is answered in one tab ends the meeting in another, and a reload there does not end the call", async ({
  newPage,
}) => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const { id } = await liveMeeting(ann);
  const meeting = await withProbes(await newPage({ user: ann }));
  const call = await withProbes(await meeting.page.context().newPage());
  await meeting.page.goto(`/activity/${id}`);
  await press(meeting.page, "Unmute");
  await expect.poll(meeting.openMicrophones).toBe(1);

  await call.page.goto("/home/messages");
  await ring(ben, ann);
  await press(call.page, "Accept");
  await expect.poll(meeting.openMicrophones).toBe(0);
  await meeting.page.reload();
  await expect(meeting.page.getByRole("heading", { name: "You are in another conversation" })).toBeVisible();
  expect([await meeting.openMicrophones(), await call.openMicrophones()]).toEqual([0, 1]);

  await press(meeting.page, "Join here");
  await expect(button(meeting.page, "End")).toBeVisible();
  await expect(callWith(call.page, ben)).toBeHidden();
  await expect.poll(call.openMicrophones).toBe(0);
  // It was no longer in the meeting when it was reloaded.
  await expect(button(meeting.page, "Unmute")).toBeVisible();
});

test("a meeting that is joined ends a minimised call with My AI", async ({ newPage }) => {
  const ann = await createUser();
  const { id } = await liveMeeting(ann);
  const { page, openDevices } = await withProbes(await newPage({ user: ann, screen: "desktop" }));
  await page.goto(`/home/activity/${id}/details`);
  await press(page, "AI Call");
  await press(page, "Minimize");
  await button(page, "Return to AI call").waitFor();
  await page.getByRole("link", { name: "Enter meeting" }).click();
  await button(page, "End").waitFor();
  await expect(button(page, "Return to AI call")).toBeHidden();
  await expect.poll(openDevices).toBe(2);
});

test("a film that plays in the chat is not heard in a call with My AI, and a muted one goes on", async ({
  open,
}) => {
  const ann = await createUser();
  const [chatId, media_url] = await Promise.all([createMyAIChat(ann), storeClip(ann)]);
  for (const content of ["Muted", "Heard"])
    await addMessage(chatId, ann, content, { content_type: "video", media_url });
  const page = await open(`/chat/${chatId}`, { user: ann });
  const films = page.locator("video");
  await expect(films).toHaveCount(2);
  await films.evaluateAll(async (players: HTMLVideoElement[]) => {
    for (const player of players) {
      Object.assign(player, { loop: true, muted: player === players[0] });
      await player.play();
    }
  });
  await press(page, "AI Call");
  await expect(films.last()).toHaveJSProperty("paused", true);
  await expect(films.first()).toHaveJSProperty("paused", false);
});

test("dictation ends without its last words once its user turns to a conversation or to another app, and with them by a press", async ({
  newPage,
}) => {
  const [ann, wei] = await Promise.all([createUser(), createUser()]);
  const chatId = await createDirectChat(ann, wei);
  const chat = await newPage({ user: ann, screen: "desktop" });
  const audio = await probeAudio(chat);
  const other = await chat.context().newPage();
  await Promise.all([chat.goto(`/chat/${chatId}`), other.goto("/home/wallet")]);
  const sent = async () => (await storedMessages(chatId)).map(({ content }) => content);
  const dictate = async () => {
    await press(chat, "Voice");
    await expect(button(chat, "Voice")).toHaveAttribute("aria-pressed", "true");
  };

  const hasEnded = async () => {
    await expect(button(chat, "Voice")).toHaveAttribute("aria-pressed", "false");
    expect(await audio.openMicrophones()).toBe(0);
  };

  await dictate();
  await press(other, "AI Call");
  await hasEnded();
  await press(other, "Hang up");

  await dictate();
  await chat.evaluate(() => {
    Object.defineProperty(document, "hidden", { value: true, configurable: true });
    document.dispatchEvent(new Event("visibilitychange"));
  });
  await hasEnded();

  await dictate();
  // Still being spoken.
  await feedSpeech(ann, "I am on my way…");
  await press(chat, "Voice");
  await hasEnded();
  await expect.poll(sent).toEqual(["I am on my way…"]);
});

test("a call goes on where it is taken up again on another device, and ends with its caller's session", async ({
  newPage,
}) => {
  const [wei, sofia] = await Promise.all([createUser(), createUser()]);
  const [phone, tablet, hers] = await Promise.all([
    newPage({ user: wei }).then(withProbes),
    newPage({ user: wei, screen: "desktop" }).then(withProbes),
    newPage({ user: sofia }).then(withProbes),
  ]);
  await phone.page.goto("/home/messages");
  await callByLink(hers.page, wei);
  await press(phone.page, "Accept");
  await expect(callWith(hers.page, wei)).toContainText("Connected");

  await callByLink(tablet.page, sofia);
  await button(hers.page, "Accept").waitFor();
  expect(await tablet.hearsPeer()).toBe(false);
  await expect(callWith(tablet.page, sofia)).toContainText("Calling...");
  await press(hers.page, "Accept");
  await expect(callWith(phone.page, sofia)).toBeHidden();
  for (const side of [tablet, hers]) await expect.poll(side.hearsPeer).toBe(true);
  await expect(callWith(tablet.page, sofia)).toContainText("Connected");
  expect(
    await sql`select from active_calls where status = 'answered' and caller_id = ${wei.id}`,
  ).toHaveLength(1);

  const tab = await tablet.page.context().newPage();
  await tab.goto("/home/wallet");
  await press(tab, /^Sign out/i);
  await expect(callWith(tablet.page, sofia)).toBeHidden();
  await expect.poll(tablet.openMicrophones).toBe(0);
});

test("a video call without a camera on one side goes on, and a lost headset gives way to the next microphone", async ({
  newPage,
}) => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const [caller, callee] = await Promise.all([
    newPage({ user: ann }).then(withProbes),
    newPage({ user: ben }).then(withProbes),
  ]);
  await takeCameraAway(callee.page);
  await callee.page.goto("/home/messages");
  await callByLink(caller.page, ben, "&mode=video");
  await press(callee.page, "Accept");
  await expect(callee.page.getByText("No camera: they can't see you")).toBeVisible();
  for (const side of [caller, callee]) await expect.poll(side.hearsPeer).toBe(true);
  for (const side of [caller, callee]) await expect.poll(side.picturesPlaying).toBe(1);

  await callee.loseMicrophone();
  await expect.poll(caller.hearsPeer).toBe(true);
  expect(await callee.openMicrophones()).toBe(1);
});
