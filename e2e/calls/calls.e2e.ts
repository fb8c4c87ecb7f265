import { expect, type Page, type Response } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { ring } from "../../local-backend/testing/features/calls.ts";
import { createDirectChat, createGroupChat } from "../../local-backend/testing/features/chats.ts";
import { feedSpeech, spokenWith } from "../../local-backend/testing/features/speech.ts";
import { createUser, type TestUser } from "../../local-backend/testing/users.ts";
import { button } from "../fixtures/button.ts";
import type { Device } from "../fixtures/device.ts";
import { enlargeText } from "../fixtures/largeText.ts";
import { holdUpright, withProbes } from "../fixtures/media.ts";
import { runAsPhoneApp } from "../fixtures/phoneApp.ts";
import { shake } from "../fixtures/shake.ts";
import { slowDown } from "../fixtures/slowLine.ts";
import { test } from "../fixtures/test.ts";
import { callByLink, callWith } from "./calling.ts";

const callsFrom = (caller: TestUser) =>
  sql`select * from active_calls where caller_id = ${caller.id} order by created_at`;
const statusesFrom = async (caller: TestUser) => (await callsFrom(caller)).map((call) => call.status);

const twoSides = (newPage: (device: Device) => Promise<Page>, one: Device, other: Device) =>
  Promise.all([newPage(one).then(withProbes), newPage(other).then(withProbes)]);

test("a dialled call carries both voices, obeys mute, and ends on both sides with one hang-up", async ({
  newPage,
}) => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const [caller, callee] = await twoSides(newPage, { user: ann }, { user: ben, screen: "desktop" });
  await Promise.all([caller.page.goto("/home/dial"), callee.page.goto("/home/activity/new")]);
  const title = callee.page.getByLabel("Title");
  await title.fill("Half a thought");
  for (const digit of ben.zumiNumber) await button(caller.page, digit).click();
  await button(caller.page, "Call").click();

  await expect(callee.page.getByRole("dialog", { name: ann.displayName })).toContainText(ann.zumiNumber);
  await button(callee.page, "Accept").click();
  await expect(callWith(caller.page, ben)).toContainText("Connected");
  await Promise.all([caller, callee].map((side) => expect.poll(side.hearsPeer).toBe(true)));
  expect([await caller.keepsScreenOn(), await callee.keepsScreenOn()]).toEqual([true, true]);

  await button(caller.page, "Mute microphone").click();
  await expect.poll(callee.hearsPeer).toBe(false);
  await button(caller.page, "Mute microphone").click();
  await expect.poll(callee.hearsPeer).toBe(true);

  for (const { page } of [caller, callee]) await page.evaluate(() => history.back());
  await shake(caller.page);
  expect(await caller.hearsPeer()).toBe(true);
  await button(callee.page, "End call").click();
  for (const side of [caller, callee]) {
    await expect(side.page.getByRole("dialog")).toBeHidden();
    expect([await side.openMicrophones(), await side.openConnections()]).toEqual([0, 0]);
    expect(await side.keepsScreenOn()).toBe(false);
  }
  await expect(title).toHaveValue("Half a thought");
  await expect(callee.page.getByRole("heading", { level: 1 }).last()).toBeFocused();
  await expect.poll(() => statusesFrom(ann)).toEqual(["ended"]);
  await expect(caller.page.getByRole("region", { name: "Recent calls" })).toContainText(
    /Outgoing · (?!0:00)\d+:\d\d/,
  );
  await expect(caller.page.getByText("Enter Zumi number")).toBeVisible();
});

test("a video call plays both pictures, a phone's whole, keeps an early mute, and ends when a tab closes", async ({
  newPage,
}) => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  // Numbers that end alike ask for the same uid in the room.
  ben.zumiNumber = `98765${ann.zumiNumber.slice(-6)}`;
  await sql`update users set zumi_number = ${ben.zumiNumber} where user_id = ${ben.id}`;
  const [caller, callee] = await twoSides(newPage, { user: ann, screen: "desktop" }, { user: ben });
  await holdUpright(callee.page);
  await callee.page.goto("/home/messages");
  await callByLink(caller.page, ben, "&mode=video");
  await button(caller.page, "Mute microphone").click();
  await button(callee.page, "Accept").click();

  for (const side of [caller, callee]) await expect.poll(side.picturesPlaying).toBe(2);
  // Filling a wide window would leave a strip of a face.
  await expect(caller.page.locator("video").first()).toHaveCSS("object-fit", "contain");
  await expect(callee.page.locator("video").first()).toHaveCSS("object-fit", "cover");
  // Narrowing the window would swap the shell that holds the call.
  await caller.page.setViewportSize({ width: 900, height: 900 });
  await button(callee.page, "Camera").click();
  await expect.poll(caller.picturesPlaying).toBe(1);
  await button(callee.page, "Camera").click();
  await expect.poll(caller.picturesPlaying).toBe(2);
  expect(await callee.hearsPeer()).toBe(false);

  await caller.page.close();
  await expect(callWith(callee.page, ann)).toBeHidden({ timeout: 45_000 });
  await expect.poll(() => statusesFrom(ann)).toEqual(["ended"]);
});

test("large text leaves all buttons of a video call in sight", async ({ newPage }) => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const page = await newPage({ user: ann });
  await callByLink(page, ben, "&mode=video");
  await enlargeText(page);
  for (const name of ["Mute microphone", "End call", "Camera"])
    await expect(button(page, name)).toBeInViewport({ ratio: 0.95 });
});

test("a rejected call and one that its caller walks away from end on both sides", async ({ newPage }) => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const [caller, callee] = await twoSides(newPage, { user: ann }, { user: ben });
  await Promise.all([callByLink(caller.page, ben), callee.page.goto("/home/messages")]);
  await expect(callWith(caller.page, ben)).toContainText("Calling...");
  await button(callee.page, "Reject").click();
  await expect(caller.page.getByText("No answer")).toBeVisible();
  await expect(caller.page.getByRole("region", { name: "Recent calls" })).toContainText("Missed");
  // Without "auto", a reload or a step back rings nobody.
  await expect(caller.page).toHaveURL(`/home/dial?to=${ben.zumiNumber}`);

  await button(caller.page, "Contacts").click();
  await expect(button(caller.page, "Contacts")).toBeHidden();
  await caller.page.goBack();
  await button(caller.page, "Call").click();
  await expect(button(callee.page, "Accept")).toBeVisible();
  await button(caller.page, "End call").click();
  await expect(button(callee.page, "Accept")).toBeHidden();
  await expect.poll(() => statusesFrom(ann)).toEqual(["ended", "ended"]);
  expect(await caller.openMicrophones()).toBe(0);

  await callByLink(caller.page, ben);
  await expect(button(callee.page, "Accept")).toBeVisible();
  await expect(callWith(caller.page, ben)).toContainText("Calling...");
  await caller.page.close();
  await expect(button(callee.page, "Accept")).toBeHidden();
});

test("whoever has taken on another number on another device is rung by it here, and can call", async ({
  open,
}) => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const page = await open(`/home/dial?to=${ann.zumiNumber}`, { user: ben });
  await ring(ann, ben);
  await button(page, "Reject").click();
  ben.zumiNumber = `98764${ben.zumiNumber.slice(-6)}`;
  await sql`update users set zumi_number = ${ben.zumiNumber} where user_id = ${ben.id}`;
  await ring(ann, ben);
  await button(page, "Reject").click();

  // This page learns of the new number as its first call fails.
  await expect(async () => {
    if (await callWith(page, ann).isHidden()) await button(page, "Call").click({ timeout: 1000 });
    await expect(callWith(page, ann)).toContainText("Calling...", { timeout: 1000 });
  }).toPass({ timeout: 30_000 });
});

test("a finger that is on its way when a call comes neither answers nor refuses it", async ({ open }) => {
  const [caller, callee] = await Promise.all([createUser(), createUser()]);
  const page = await open("/home/dial", { user: callee });
  const isReadOutAtOnce = page.evaluate(
    () =>
      new Promise<boolean>((resolve) => {
        new MutationObserver((_changes, observer) => {
          const reject = document.querySelector("[aria-label=Reject]");
          if (!reject) return;
          observer.disconnect();
          const { left, top, width, height } = reject.getBoundingClientRect();
          const pressed = document.elementFromPoint(left + width / 2, top + height / 2);
          if (pressed instanceof HTMLElement) pressed.click();
          resolve(!reject.closest("[inert]"));
        }).observe(document.body, { childList: true, subtree: true });
      }),
  );
  await ring(caller, callee);
  expect(await isReadOutAtOnce).toBe(true);
  await button(page, "Accept").click();
  await expect.poll(() => statusesFrom(caller)).toEqual(["answered"]);
});

test("whoever was writing when the phone rang goes on after refusing", async ({ open }) => {
  const [caller, callee] = await Promise.all([createUser(), createUser()]);
  const page = await open("/chat/new", { user: callee });
  const search = page.getByRole("searchbox");
  await search.fill("An");
  await ring(caller, callee);
  await button(page, "Reject").click();
  await expect(search).toBeFocused();
});

test("a second caller waits until the first is answered or refused", async ({ open }) => {
  const [ann, ben, cat] = await Promise.all([createUser(), createUser(), createUser()]);
  const page = await open("/home/messages", { user: cat });
  const ringOf = (caller: TestUser) => page.getByRole("dialog", { name: caller.displayName });
  await ring(ann, cat);
  await expect(ringOf(ann)).toBeVisible();
  await ring(ben, cat);
  await page.waitForResponse(/active_calls.*status=eq.ringing/);
  await button(ringOf(ann), "Reject").click();
  await expect(ringOf(ben)).toBeVisible();
  expect([await statusesFrom(ann), await statusesFrom(ben)]).toEqual([["ended"], ["ringing"]]);
});

test("a ring is over after a minute, also on a phone that has lost its network meanwhile", async ({
  newPage,
}) => {
  const [caller, callee] = await Promise.all([createUser(), createUser()]);
  const page = await newPage({ user: callee });
  await page.clock.install();
  await page.goto("/home/messages");
  await ring(caller, callee);
  const overlay = page.getByRole("dialog", { name: caller.displayName });
  await expect(overlay).toBeVisible();
  await page.context().setOffline(true);
  await page.clock.fastForward(50_000);
  await expect(overlay).toBeVisible();
  await page.clock.fastForward(15_000);
  await expect(overlay).toBeHidden();
});

test("a caller who accepts another call leaves the first, and the phone's notice stays for the second", async ({
  newPage,
}) => {
  const [ann, ben, cat] = await Promise.all([createUser(), createUser(), createUser()]);
  const page = await newPage({ user: ann });
  const phone = await runAsPhoneApp(page, { answers: { "CallService.start": {}, "CallService.stop": {} } });
  await callByLink(page, ben);
  await expect(callWith(page, ben)).toContainText("Calling...");
  await ring(cat, ann);
  await button(page, "Accept").click();

  await expect(callWith(page, cat)).toContainText("Calling...");
  await expect.poll(() => statusesFrom(ann)).toEqual(["ended"]);
  const notices = phone.calls.flatMap((call) => call.match(/^CallService\.(start|stop)$/)?.[1] ?? []);
  expect(notices).toEqual(["start", "stop", "start"]);
});

test("two people who call each other at the same moment talk, also on a slow line", async ({ newPage }) => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const sides = await twoSides(newPage, { user: ann }, { user: ben, screen: "desktop" });
  const [annSide, benSide] = sides;
  for (const { page } of sides) await slowDown(page);
  await Promise.all([
    annSide.page.goto(`/home/dial?to=${ben.zumiNumber}&auto=1`),
    benSide.page.goto(`/home/dial?to=${ann.zumiNumber}&auto=1`),
  ]);
  const buttons = sides.map(({ page }) => button(page, "Call now"));
  for (const call of buttons) await call.waitFor();
  await Promise.all(buttons.map((call) => call.click()));

  await expect(callWith(annSide.page, ben)).toContainText("Connected");
  await expect(callWith(benSide.page, ann)).toContainText("Connected");
  for (const side of sides) {
    await expect.poll(side.hearsPeer).toBe(true);
    await expect(side.page.getByText("Incoming Call")).toBeHidden();
  }
  await button(annSide.page, "End call").click();
  await expect(callWith(benSide.page, ann)).toBeHidden();
  const calls = async () => [...(await callsFrom(ann)), ...(await callsFrom(ben))];
  await expect.poll(calls).toMatchObject([{ status: "ended", answered_at: expect.any(Date) }]);
});

test("whoever was rung by a stranger blocks them from the history", async ({ open }) => {
  const [stranger, ann] = await Promise.all([createUser(), createUser()]);
  const call = await ring(stranger, ann);
  await ann.client.from("active_calls").update({ status: "ended" }).eq("id", call.id);
  const page = await open("/home/dial", { user: ann });
  await button(page, "Profile").click();
  const card = page.getByRole("dialog", { name: stranger.displayName });
  await button(card, "Block").click();
  await expect(button(card, "Unblock")).toBeVisible();
  await expect(ring(stranger, ann)).rejects.toMatchObject({ message: "blocked_by_recipient" });
});

test("“Message” leads from a call to the person, never to a group of two, and a block on another device ends the call with them", async ({
  newPage,
}) => {
  const [ann, ben, cat] = await Promise.all([createUser(), createUser(), createUser()]);
  const [chat, group] = [await createDirectChat(ann, ben), await createGroupChat(cat, [ann, ben])];
  await cat.client.from("chat_members").delete().match({ conversation_id: group, user_id: cat.id });
  const [phone, caller] = await twoSides(newPage, { user: ann }, { user: ben });
  const tablet = await newPage({ user: ann });
  await phone.page.goto("/home/messages");
  await callByLink(caller.page, ann);
  await button(phone.page, "Accept").click();
  await expect(callWith(caller.page, ann)).toContainText("Connected");

  await tablet.goto("/home/dial");
  await button(tablet, "Message").click();
  await expect(tablet).toHaveURL(`/home/messages/chat/${chat}`);
  await button(tablet, ben.displayName).click();
  await button(tablet.getByRole("dialog", { name: ben.displayName }), "Block").click();
  await expect(callWith(caller.page, ann)).toBeHidden();
  await expect(callWith(phone.page, ben)).toBeHidden();
  await expect(ring(ben, ann)).rejects.toMatchObject({ message: "blocked_by_recipient" });
});

test("both sides show themselves in a call, and one that is hung up while the backend is away ends after a reload", async ({
  newPage,
}) => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const [caller, callee] = await Promise.all([newPage({ user: ann }), newPage({ user: ben })]);
  for (const page of [caller, callee]) await page.clock.install();
  await callee.goto("/home/messages");
  await callByLink(caller, ben);
  await button(callee, "Accept").click();
  await expect(callWith(caller, ben)).toContainText("Connected");
  for (const page of [caller, callee]) await page.clock.fastForward(30_000);
  const signs = () => sql`
    select from private.call_signs join active_calls on id = call_id where caller_id = ${ann.id}`;
  await expect.poll(signs).toHaveLength(2);

  const changes = "**/rest/v1/active_calls?id=*";
  for (const page of [caller, callee]) {
    await page.route(changes, (route) =>
      route.request().method() === "PATCH" ? route.fulfill({ status: 503 }) : route.continue(),
    );
  }
  await button(caller, "End call").click();
  await expect(callWith(callee, ann)).toBeHidden();
  await caller.reload();
  expect(await statusesFrom(ann)).toEqual(["answered"]);
  await caller.unroute(changes);
  await expect.poll(() => statusesFrom(ann)).toEqual(["ended"]);
});

test("of a callee's two devices that accept at once, one gets the call and the other is told", async ({
  newPage,
}) => {
  const [ann, ben] = await Promise.all([createUser(), createUser()]);
  const caller = await newPage({ user: ann });
  const phones = await Promise.all([newPage({ user: ben }), newPage({ user: ben, screen: "desktop" })]);
  await Promise.all(phones.map((page) => page.goto("/home/messages")));
  await callByLink(caller, ben);
  const accepts = phones.map((page) => button(page, "Accept"));
  // Neither press gets through before the other is made, which would take the ring away.
  const bothPressed = Promise.withResolvers<void>();
  for (const page of phones) {
    await page.route("**/rest/v1/active_calls?id=*", async (route) => {
      if (route.request().method() === "PATCH") await bothPressed.promise;
      await route.continue();
    });
  }
  for (const accept of accepts) await accept.waitFor();
  // It stays for a few seconds only.
  const told = Promise.any(phones.map((page) => page.getByText("Answered on another device").waitFor()));
  for (const accept of accepts) await accept.click();
  bothPressed.resolve();

  await told;
  await expect(callWith(caller, ben)).toContainText("Connected");
  const talks = phones.map((page) => callWith(page, ann).getByText("Connected"));
  const count = async (places: typeof talks) =>
    (await Promise.all(places.map((place) => place.isVisible()))).filter(Boolean).length;
  await expect.poll(async () => [await count(talks), await count(accepts)]).toEqual([1, 0]);
});

test("a number with a star starts a smart call with the assistant, and rings nobody", async ({ newPage }) => {
  const ann = await createUser();
  const { page, soundsPlayed, openMicrophones } = await withProbes(await newPage({ user: ann }));
  // The speech service may be away for a moment.
  await page.route("**/elevenlabs-scribe-token", (route) => route.abort(), { times: 1 });
  await page.goto("/home/dial");
  for (const key of "211*") await button(page, key).click();
  await button(page, "Call").click();
  const overlay = page.getByRole("dialog", { name: "My AI · Smart Call" });
  await expect(overlay).toContainText("Listening...");

  await feedSpeech(ann, "Are you free tonight?");
  await expect(overlay).toContainText("Are you free tonight?");
  await expect.poll(soundsPlayed).toBeGreaterThan(0);
  await button(page, "End").click();
  await expect(page).toHaveURL("/home/messages");
  await expect.poll(openMicrophones).toBe(0);
  expect(await callsFrom(ann)).toHaveLength(0);
});

test("a callee who is busy or whose account is closed is not rung, and a call that cannot join its room ends and frees the microphone", async ({
  newPage,
}) => {
  const [ann, ben, cat, dee] = await Promise.all([createUser(), createUser(), createUser(), createUser()]);
  const running = await ring(ann, ben);
  await ben.client.from("active_calls").update({ status: "answered" }).eq("id", running.id);
  const { page, openMicrophones } = await withProbes(await newPage({ user: cat }));
  await callByLink(page, ben);
  await expect(page.getByText("User is busy")).toBeVisible();
  await sql`update auth.users set banned_until = now() + interval '1 day' where id = ${dee.id}`;
  await callByLink(page, dee);
  await expect(page.getByText(`${dee.displayName}'s account is closed.`)).toBeVisible();
  expect(await callsFrom(cat)).toHaveLength(0);

  await page.route("**/agora-token", (route) => route.abort());
  await callByLink(page, ann);
  await expect(page.getByText("Connection failed")).toBeVisible();
  await expect.poll(() => statusesFrom(cat)).toEqual(["ended"]);
  await expect.poll(openMicrophones).toBe(0);
});

test("an avatar call says so as it rings, and speaks each phrase in its speaker's voice", async ({
  newPage,
}) => {
  const [ann, bo] = await Promise.all([createUser({ language: "zh" }), createUser({ language: "en" })]);
  const voiceId = `voice-${bo.id}`;
  await sql`update users set voice_id = ${voiceId} where user_id = ${bo.id}`;
  const [caller, callee] = await Promise.all([newPage({ user: ann }), newPage({ user: bo })]);
  await Promise.all([callByLink(caller, bo, "&variant=fenshen"), callee.goto("/home/messages")]);
  await expect(callee.getByRole("dialog", { name: ann.displayName })).toContainText(
    /Avatar Call.*in your cloned voice/,
  );
  await button(callee, "Accept").click();
  await expect(callWith(callee, ann)).toContainText("Listening...");

  await feedSpeech(bo, `Gate ${bo.zumiNumber}`);
  await expect.poll(() => spokenWith(bo.zumiNumber)).toMatchObject([{ voiceId }]);
  // Whoever mutes right after the last word has said it.
  await feedSpeech(bo, `Hurry to ${bo.zumiNumber}…`);
  await button(callee, "Mute microphone").click();
  await expect(callWith(callee, ann)).toContainText("You are muted");
  await expect.poll(() => spokenWith(bo.zumiNumber)).toHaveLength(2);
});

test("an interpreter call shows, speaks and keeps each phrase, in the language picked for the call", async ({
  newPage,
}) => {
  const [ann, bo] = await Promise.all([createUser({ language: "en" }), createUser({ language: "zh" })]);
  const [caller, callee] = await twoSides(newPage, { user: ann }, { user: bo, locale: "zh-CN" });
  await Promise.all([callByLink(caller.page, bo, "&variant=tongsheng"), callee.page.goto("/home/messages")]);
  await button(callee.page, "接听").click();
  await expect(callWith(callee.page, ann)).toContainText("Listening...");

  expect(await callee.peerVolume()).toBe(1);
  const phrase = `Meet me at gate ${ann.zumiNumber}`;
  await feedSpeech(ann, phrase);
  // Both lines are read at once, since a subtitle does not stay long.
  const subtitle = await callee.page.getByRole("log").filter({ hasText: phrase }).innerText();
  const [original, translated = ""] = subtitle.split(/\n+/);
  expect(original).toBe(phrase);
  expect(translated).not.toBe(phrase);
  await expect
    .poll(() => spokenWith(translated))
    .toEqual([{ text: translated, voiceId: "onwK4e9ZLuTAKqWW03F9", language: "zh" }]);
  const stored = async () => [
    ...(await sql`select content from conversation_messages where user_id = ${ann.id}`),
  ];
  await expect.poll(stored).toEqual([{ content: `${phrase}\n→ ${translated}` }]);

  // The original gives way to a translation, and to nothing else.
  await expect.poll(callee.peerVolume).toBe(0);
  await caller.page.route("**/translate", (route) => route.abort());
  await feedSpeech(ann, "Can you hear me?");
  await expect.poll(callee.peerVolume).toBe(1);
  const untranslated = caller.page.getByText("Translation isn't working");
  await expect(untranslated).toBeVisible();
  expect(await caller.peerVolume()).toBe(1);
  await button(caller.page, "Their voice volume").click();
  await button(caller.page, "Bg").click();
  expect(await caller.peerVolume()).toBe(0.3);
  await caller.page.unroute("**/translate");
  await feedSpeech(ann, `${phrase}, please`);
  await expect.poll(callee.peerVolume).toBe(0);
  await expect(untranslated).toBeHidden();
  // While her own device speaks, nothing that she says is translated.
  await feedSpeech(bo, "好的，六点见");
  await expect.poll(callee.peerVolume, { intervals: [50] }).toBe(1);
  await expect.poll(callee.peerVolume).toBe(0);

  const override = async () => (await callsFrom(ann))[0]?.caller_lang_override;
  await button(caller.page, "Change translation language").click();
  await caller.page.getByRole("button", { name: "Japanese" }).click();
  await expect.poll(override).toBe("ja");
  await button(callee.page, "挂断").click();
  await expect.poll(override).toBeNull();
  await caller.page.goto("/home/messages");
  await expect(caller.page.getByRole("listitem").filter({ hasText: phrase })).toContainText(bo.displayName);
});

test("an interpreter says both of two sentences in a row, and what is said again later", async ({
  newPage,
}) => {
  const [ann, bo] = await Promise.all([createUser({ language: "en" }), createUser({ language: "zh" })]);
  const [caller, callee] = await twoSides(newPage, { user: ann }, { user: bo });
  await Promise.all([callByLink(caller.page, bo, "&variant=tongsheng"), callee.page.goto("/home/messages")]);
  await button(callee.page, /Accept|接听/).click();
  await expect(callWith(caller.page, bo)).toContainText("Listening...");

  const before = await callee.soundsPlayed();
  // The longer one takes longer to translate.
  const isShorter = (reply: Response) => reply.request().postData()?.includes("All right?") ?? false;
  const shorter = caller.page.waitForResponse(isShorter);
  await caller.page.route("**/translate", (route) => shorter.then(() => route.continue()), { times: 1 });
  await feedSpeech(ann, "Wait for me by the eastern gate, next to the flower shop.");
  await feedSpeech(ann, "All right?");
  await expect.poll(callee.soundsPlayed).toBe(before + 2);
  const stored = await sql`
    select content from conversation_messages where user_id = ${ann.id} order by created_at`;
  expect(stored.map(({ content }) => content)).toEqual([
    expect.stringMatching(/^Wait/),
    expect.stringMatching(/^All/),
  ]);
  await expect(callee.page.getByRole("log")).not.toContainText("All right?");
  await feedSpeech(ann, "All right?");
  await expect.poll(callee.soundsPlayed).toBe(before + 3);
  // Whoever said nothing gets no empty thread beside the chat with the other.
  expect(await sql`select from conversations where user_id = ${bo.id}`).toHaveLength(0);
});

test("a member picked in a group chat is rung, and no link answers for them, such as that of the phone's own notice", async ({
  newPage,
}) => {
  const [ann, ben, cat] = await Promise.all([createUser(), createUser(), createUser()]);
  const [caller, callee] = await Promise.all([newPage({ user: ann }), newPage({ user: cat })]);
  const answers = {
    "CallService.start": {},
    "CallService.stop": {},
    "AudioRoute.setSpeaker": {},
    "AudioRoute.reset": {},
  };
  const phone = await runAsPhoneApp(callee, { answers });
  await Promise.all([
    caller.goto(`/chat/${await createGroupChat(ann, [ben, cat])}`),
    callee.goto("/home/messages"),
  ]);
  const attachments = button(caller, "More").last();
  await attachments.click();
  await button(caller, "Voice Call").click();
  await caller.getByRole("dialog", { name: "Choose call recipient" }).getByText(cat.displayName).click();
  await expect(callWith(caller, cat)).toContainText("Calling...");

  const [call] = await callsFrom(ann);
  const link = { url: `zumichat://incoming-call/accept?call_id=${call?.id}` };
  await phone.emit("App.appUrlOpen", link);
  await button(callee, "Accept").waitFor();
  expect(await statusesFrom(ann)).toEqual(["ringing"]);
  await button(callee, "Accept").click();
  await expect(callWith(callee, ann)).toContainText("Connected");
  await expect(button(callee, "Toggle speakerphone")).toBeVisible();

  await button(caller, "End call").click();
  await expect(attachments).toBeVisible();
  await expect(callWith(callee, ann)).toBeHidden();
  await phone.emit("App.appUrlOpen", link);
  await expect(callee.getByText("The caller has hung up")).toBeVisible();
  await expect.poll(() => phone.calls).toEqual(expect.arrayContaining(Object.keys(answers)));
});
