import { randomUUID } from "node:crypto";
import { expect } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { createOperator, makeAdminWithPassword } from "../../local-backend/testing/features/admins.ts";
import { createEvent } from "../../local-backend/testing/features/pageants.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { tabPath } from "../admin/console.ts";
import { holdBack } from "../fixtures/holdBack.ts";
import { test } from "../fixtures/test.ts";

test("an administrator opens a talent show with its preset terms, and a visitor finds it", async ({
  open,
}) => {
  const admin = await createUser();
  await makeAdminWithPassword(admin, "second-secret");
  const slug = randomUUID().slice(0, 8);
  const name = `Show ${slug}`;
  const page = await open("/admin/arena/create", { user: admin, screen: "desktop" });
  await page.getByLabel("请输入您的二级密码").fill("second-secret");
  await page.getByRole("button", { name: "确认" }).click();

  await page.getByLabel("赛事名称").fill(name);
  await page.getByLabel("slug").fill(slug);
  await page.getByLabel("赛事类型").selectOption("talent");
  for (const label of ["注册开始", "注册截止", "投票开始", "投票截止", "决赛日"]) {
    await page.getByLabel(label).fill("2031-05-01T12:00");
  }
  await page.getByText("主题配置(高级)").click();
  await page.getByLabel("KB 问题").fill("{}");
  await expect(page.getByLabel("KB 问题")).toHaveValue(/你的灵感来源/);

  await page.getByLabel("组委会 Zumi 号").fill("123");
  await page.getByRole("button", { name: "创建赛事" }).click();
  await expect(page.getByText("未找到该组委会 Zumi 号")).toBeVisible();
  await page.getByLabel("组委会 Zumi 号").fill(`Zumi:${admin.zumiNumber}`);
  await page.getByRole("button", { name: "创建赛事" }).click();

  await expect(page.getByLabel("slug")).toBeDisabled();
  await expect(page.getByLabel("决赛日")).toHaveValue("2031-05-01T12:00");
  const [event] = await sql`select finals_at from pageant_events where slug = ${slug}`;
  expect(event?.finals_at).toEqual(new Date("2031-05-01T12:00+08:00"));
  await page.getByLabel("赛事描述").fill("One stage");
  await page.getByRole("button", { name: "保存修改" }).click();
  await expect(page.getByText("已保存")).toBeVisible();
  await page.getByRole("button", { name: "Back" }).click();
  await page.getByLabel(`${name} 状态`).selectOption("registration");
  await expect(page.getByText("状态已更新")).toBeVisible();

  const visitor = await open("/pageant");
  const card = visitor.getByRole("link", { name });
  await visitor.getByRole("button", { name: "Singing" }).click();
  await expect(visitor.getByText("Voices of the World")).toBeVisible();
  await expect(card).toBeHidden();
  await visitor.getByRole("button", { name: "Talent" }).click();
  await expect(card).toContainText("Talent ShowRegistration openOne stage");
  await card.click();
  await expect(visitor.getByText("No active performers yet")).toBeVisible();
  await visitor.getByRole("link", { name: "🎭 Apply" }).click();
  await expect(visitor.getByText("Please log in")).toBeVisible();
});

test("whoever goes back while a new event is being stored stays with what they write next", async ({
  open,
}) => {
  const [admin, other, slug] = [await createOperator(), await createEvent(), randomUUID().slice(0, 8)];
  const page = await open("/admin/arena", { user: admin, screen: "desktop" });
  await page.getByRole("link", { name: "创建新赛事" }).click();
  await page.getByLabel("赛事名称").fill(`Show ${slug}`);
  await page.getByLabel("slug").fill(slug);
  for (const date of await page.locator("[type=datetime-local]").all()) await date.fill("2031-05-01T12:00");
  const store = await holdBack(page, "**/rest/v1/pageant_events*");
  await page.getByRole("button", { name: "创建赛事" }).click();
  await page.getByRole("button", { name: "Back" }).click();

  await page.getByRole("row", { name: other.name }).getByRole("link", { name: "编辑" }).click();
  await page.getByLabel("赛事描述").fill("One stage");
  await store();
  await expect(page.getByText("赛事已创建")).toBeVisible();
  await expect(page.getByLabel("赛事描述")).toHaveValue("One stage");
  await page.getByRole("button", { name: "Back" }).click();
  await expect(page.getByRole("row", { name: `Show ${slug}` })).toBeVisible();
});

test("a user without a grant lands on the contest centre, and an unknown event is not found", async ({
  open,
}) => {
  const page = await open("/admin/arena", { user: await createUser() });
  await expect(page.getByRole("heading", { name: "Contests" })).toBeVisible();

  for (const path of ["", "/register", "/leaderboard"]) {
    await page.goto(`/pageant/nowhere${path}`);
    await expect(page.getByText("Event not found")).toBeVisible();
  }
});

test("the platform console leads to the events, and a mistyped event's address back to them", async ({
  open,
}) => {
  const page = await open(tabPath("operations", "apps_hub"), { user: await createOperator() });
  await page.getByRole("link", { name: "Pageant events" }).click();
  await expect(page).toHaveURL("/admin/arena");

  await page.goto("/admin/arena/nowhere/edit");
  await expect(page).toHaveURL("/admin/arena");
});
