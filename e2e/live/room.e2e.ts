import { expect, type Page } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { createContestant, voteRow } from "../../local-backend/testing/features/arena.ts";
import { openLiveRoom, rolesGivenIn } from "../../local-backend/testing/features/live.ts";
import {
  assertBooksBalance,
  balanceOf,
  createUserWithQuon,
} from "../../local-backend/testing/features/money.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { probeAudio } from "../fixtures/audio.ts";
import { answer, button, press } from "../fixtures/button.ts";
import { enlargeText } from "../fixtures/largeText.ts";
import { probePeerMedia } from "../fixtures/peerMedia.ts";
import { signIn } from "../fixtures/signIn.ts";
import { test } from "../fixtures/test.ts";

const viewerNumber = (page: Page) => page.getByTitle("在线人数");
const commentField = (page: Page) => page.getByPlaceholder("说点什么…");

/** Looks in every frame, for a text that may be gone before a locator's next try. */
const glimpse = (page: Page, text: string) =>
  page.waitForFunction((wanted) => document.body.textContent.includes(wanted), text);

async function comment(page: Page, text: string) {
  await commentField(page).fill(text);
  await commentField(page).press("Enter");
}

test("a broadcast is found in the list, watched, commented on, tipped, ended and turned into a highlight video", async ({
  newPage,
  open,
}) => {
  test.slow();
  const [ann, ben] = await Promise.all([createUser(), createUserWithQuon(7)]);
  const title = `Tea with ${ann.displayName}`;
  const [host, viewer, list] = await Promise.all([
    newPage({ user: ann }),
    newPage({ user: ben }),
    open("/home/live"),
  ]);
  const [{ openDevices }, received] = await Promise.all([probeAudio(host), probePeerMedia(viewer)]);
  const card = (page: Page) => page.getByRole("link", { name: title });
  await Promise.all([host.goto("/home/live"), viewer.goto("/home/live")]);

  await press(host, "我要开播");
  await host.getByLabel("直播标题").fill(title);
  const readsThatAllIsOff = glimpse(host, "观众看不到也听不到你").then(
    () => true,
    () => false,
  );
  await press(host, "开始直播");
  await card(viewer).click();
  await expect.poll(received.picturesPlaying).toBe(1);
  expect(await Promise.race([readsThatAllIsOff, false])).toBe(false);
  await expect(card(list)).toBeVisible();
  await comment(viewer, "What a teapot");
  for (const page of [host, viewer]) {
    await expect(page.getByRole("log")).toContainText(`${ben.displayName}What a teapot`);
    await expect(viewerNumber(page)).toHaveText("1");
  }

  await press(viewer, "打赏主播");
  await expect(viewer.getByRole("button", { name: /Quon/, disabled: false })).toHaveText(["1Quon", "5Quon"]);
  await Promise.all([
    ...[host, viewer].map((page) => glimpse(page, `💝 ${ben.displayName} 送了 5 Quon`)),
    press(viewer, "5 Quon"),
  ]);
  await expect(host.getByText("实收 3.5")).toBeVisible();
  expect([await balanceOf(ben), await balanceOf(ann)]).toEqual([2, 3.5]);
  await assertBooksBalance();

  await press(viewer, "返回");
  await expect(viewerNumber(host)).toHaveText("0");
  await host.reload();
  await card(viewer).click();
  await expect.poll(received.picturesPlaying).toBe(1);
  for (const page of [host, viewer]) await expect(page.getByTitle("打赏总额")).toHaveText("💝 5");
  await press(host, "关闭摄像头");
  await expect(viewer.getByText("等待主播画面")).toBeVisible();
  await press(host, "打开摄像头");
  await expect.poll(received.picturesPlaying).toBe(1);

  await press(host, "结束");
  await press(host, "End broadcast");
  await expect(host.getByRole("definition")).toHaveText([/\ds$/, "1", "5 Quon", "3.5 Quon"]);
  await expect.poll(openDevices).toBe(0);
  await expect(viewer.getByText(`${ann.displayName} 的直播已经结束`)).toBeVisible();
  await expect.poll(received.openConnections).toBe(0);
  await expect(card(list)).toBeHidden();

  await press(host, "生成精彩集锦");
  await expect(host.getByText(`Let's turn your livestream "${title}" into a highlight reel!`)).toBeVisible();
});

test("a failed comment or ending loses nothing, and deleting the room takes it off air", async ({
  newPage,
  open,
}) => {
  const user = await createUser();
  const room = await openLiveRoom(user);
  const host = await newPage({ user });
  const { openDevices } = await probeAudio(host);
  await host.route("**/live_{rooms,comments}*", (route) =>
    route.request().method() === "GET" ? route.continue() : route.abort(),
  );
  await host.goto(`/home/live/${room.id}`);

  await press(host, "取消静音");
  await press(host, "打开摄像头");
  await comment(host, "Can you hear me?");
  await expect(host.getByText("评论发送失败")).toBeVisible();
  await expect(commentField(host)).toHaveValue("Can you hear me?");
  await press(host, "一键出片");
  await press(host, "End broadcast");
  await expect(host.getByText("结束直播失败")).toBeVisible();
  expect(await openDevices()).toBe(0);
  await press(host, "继续直播");
  await expect.poll(openDevices).toBe(2);

  const list = await open("/home/live", { user });
  await press(list.getByRole("listitem").filter({ hasText: room.title }), "More");
  await list.getByRole("menuitem", { name: "Delete" }).click();
  await answer(list, "Delete");
  await expect(list.getByText(room.title)).toBeHidden();
  await expect(host.getByRole("heading", { name: "直播间不存在" })).toBeVisible();
  await expect.poll(openDevices).toBe(0);
});

test("a host blocks whoever bothers them in the comments", async ({ open }) => {
  const [ann, troll] = await Promise.all([createUser(), createUser()]);
  const room = await openLiveRoom(ann);
  const say = (content: string) =>
    troll.client.from("live_comments").insert({ room_id: room.id, user_id: troll.id, content });
  await say("Boo");
  const host = await open(`/home/live/${room.id}`, { user: ann });
  await press(host.getByRole("log"), troll.displayName);
  const card = host.getByRole("dialog", { name: troll.displayName });
  await press(card, "Block");
  await expect(button(card, "Unblock")).toBeVisible();
  expect((await say("Boo")).error?.message).toBe("blocked_by_recipient");
});

test("a link makes nobody the host, and a visitor reads the newest comments and signs in to write one", async ({
  open,
}) => {
  const [host, user] = await Promise.all([createUser(), createUser()]);
  const room = await openLiveRoom(host);
  await sql`
    insert into live_comments (room_id, user_id, content, created_at)
    select ${room.id}, ${host.id}, 'Line ' || n, now() + n * interval '1 second' from generate_series(1, 120) n`;
  const path = `/home/live/${room.id}?role=host`;
  const [viewer, visitor] = await Promise.all([open(path, { user }), open(path)]);

  await expect(button(viewer, "打赏主播")).toBeVisible();
  await expect(button(viewer, "结束")).toBeHidden();
  expect(await rolesGivenIn(room)).toEqual(["audience"]);
  await expect(visitor.getByText("登录后即可观看直播")).toBeVisible();
  await expect(visitor.getByRole("log").getByRole("paragraph")).toHaveText(
    Array.from({ length: 20 }, (_, line) => new RegExp(`Line ${101 + line}$`)),
  );
  await comment(visitor, "Line 121");
  await button(visitor.getByRole("listitem").filter({ hasText: "请先登录" }), "Sign in").click();
  await signIn(visitor.getByRole("dialog", { name: "Sign in" }), user.email, user.password);
  await expect(button(visitor, "打赏主播")).toBeVisible();
  await expect(commentField(visitor)).toHaveValue("Line 121");

  await sql`update live_rooms set status = 'ended' where id = ${room.id}`;
  await viewer.reload();
  await expect(viewer.getByRole("link", { name: "看看其他直播" })).toBeVisible();
});

test("large text leaves a host the comment field and all buttons", async ({ open }) => {
  const host = await createUser();
  const page = await open(`/home/live/${(await openLiveRoom(host)).id}`, { user: host });
  await enlargeText(page);
  for (const name of ["结束", "取消静音", "打开摄像头", "一键出片"])
    await expect(button(page, name)).toBeInViewport({ ratio: 0.95 });
  await expect(commentField(page)).toBeInViewport({ ratio: 1 });
});

test("whoever has lost a broadcast is back by a press", async ({ newPage }) => {
  const [host, user] = await Promise.all([createUser(), createUser()]);
  const room = await openLiveRoom(host);
  const viewer = await newPage({ user });
  await viewer.route("**/functions/v1/agora-token", (route) => route.abort(), { times: 1 });
  await viewer.goto(`/home/live/${room.id}`);
  await press(viewer, "重试");
  await expect(viewer.getByText("等待主播画面")).toBeVisible();
});

test("a contestant's room takes votes in place of tips, up to the day's limit", async ({ open }) => {
  const [host, fan] = await Promise.all([createUser(), createUser()]);
  const [room, contestant] = await Promise.all([openLiveRoom(host), createContestant({ host })]);
  const page = await open(`/home/live/${room.id}`, { user: fan });
  await expect(page.getByText("等待主播画面")).toBeVisible();

  await press(page, "为主播投票");
  await press(page, /免费投票/);
  await expect(page.getByText(`已为 ${contestant.name} 投票！`).first()).toBeVisible();
  await page.reload();
  await press(page, "为主播投票");
  await expect(page.getByText("剩余 2 次免费投票")).toBeVisible();

  // On another device, unknown to the open sheet.
  for (const _ of [1, 2]) await fan.client.from("votes").insert(voteRow(fan, contestant)).throwOnError();
  await press(page, /免费投票/);
  await expect(page.getByText("今日免费投票已用完").first()).toBeVisible();
  expect(await sql`select from votes where voter_id = ${fan.id}`).toHaveLength(3);
  await expect(page.getByLabel("打赏主播")).toBeHidden();
});
