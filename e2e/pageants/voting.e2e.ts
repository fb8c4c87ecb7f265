import { expect } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { createUserWithQuon } from "../../local-backend/testing/features/money.ts";
import {
  castCharged,
  castRow,
  createEvent,
  createPackage,
  enterContestant,
} from "../../local-backend/testing/features/pageants.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { test } from "../fixtures/test.ts";
import { pressWithLostReply } from "../fixtures/wallet.ts";

test("votes reach a visitor's leaderboard once each, and a charged one the contestant's revenue", async ({
  newPage,
  open,
}) => {
  const [event, fan, singer] = await Promise.all([createEvent(), createUserWithQuon(50), createUser()]);
  await enterContestant(event, 1);
  const star = await enterContestant(event, 2, singer);
  const pack = await createPackage(event);

  const visitor = await newPage();
  await visitor.clock.install();
  await visitor.goto(`/pageant/${event.slug}/leaderboard`);
  const leader = visitor.getByRole("list", { name: "Leaderboard" }).getByRole("listitem").first();
  await expect(leader).toContainText("Star 1");

  const page = await open(`/pageant/${event.slug}/contestant/2`, { user: fan });
  async function openTab(name: string) {
    await page.getByRole("button", { name: "Vote for this Contestant" }).click();
    await page.getByRole("tab", { name }).click();
  }

  async function choose600() {
    await openTab("Paid");
    await page.getByRole("textbox", { name: "Votes" }).fill("600");
  }
  const pay = page.getByRole("button", { name: "Cast 600 votes (1,728 Quon)" });
  await choose600();
  await pressWithLostReply(pay, /rest\/v1\/votes/);
  await page.keyboard.press("Escape");
  await choose600();
  const writes: string[] = [];
  page.on("request", (request) => request.method() === "POST" && writes.push(request.url()));
  await pay.click();
  await expect(page.getByText("Test mode · 600 votes + 600 tickets")).toBeVisible();
  expect(writes.filter((url) => /vote|lottery/.test(url))).toHaveLength(1);
  await visitor.clock.fastForward(30_000);
  await expect(leader).toContainText(/Star 2.*Paid 600 /);
  expect(await sql`select from lottery_entries where voter_user_id = ${fan.id}`).toHaveLength(600);

  await openTab("Pack");
  await page.getByRole("button", { name: "Big Pack" }).click();
  await expect(page.getByText("Big Pack · 100 votes + 120 tickets")).toBeVisible();

  await fan.client.from("votes").insert(Array(4).fill(castRow(fan, star)));
  for (const outcome of ["1 free vote cast", "Daily free vote limit (5) reached"]) {
    await openTab("Free");
    await page.getByRole("button", { name: "Cast free vote" }).click();
    await expect(page.getByText(outcome)).toBeVisible();
  }
  await visitor.clock.fastForward(30_000);
  await expect(leader).toContainText("Free 5 · Paid 600 · Pack 100");

  const history = await open("/home/profile/votes", { user: fan });
  await expect(history.getByText("Star 2").first()).toBeVisible();

  await leader.getByRole("link", { name: "Vote" }).click();
  await visitor.getByRole("button", { name: "Vote for this Contestant" }).click();
  await visitor.getByRole("button", { name: "Cast free vote" }).click();
  await expect(visitor.getByText("Please sign in")).toBeVisible();

  await castCharged(castRow(fan, star, pack));
  const dashboard = await open("/pageant/contestant/dashboard", { user: singer });
  await expect(dashboard.getByRole("group", { name: "Revenue (RMB)" })).toContainText("100.00");
});

test("a price that changes while votes are being chosen is seen before it is paid", async ({ open }) => {
  const event = await createEvent();
  const [fan] = await Promise.all([createUserWithQuon(500), enterContestant(event, 1)]);
  const page = await open(`/pageant/${event.slug}/contestant/1`, { user: fan });
  await page.getByRole("button", { name: "Vote for this Contestant" }).click();
  await page.getByRole("tab", { name: "Paid" }).click();
  await expect(page.getByRole("button", { name: "Cast 5 votes (14.4 Quon)" })).toBeVisible();

  // For this voter alone: all tests share the setting.
  await page.route(/rest\/v1\/admin_config/, async (route) => {
    const response = await route.fetch();
    const raised = (await response.text()).replace(/"value_num":\s*2\.88/, '"value_num":30');
    await route.fulfill({ response, body: raised });
  });
  await sql`update admin_config set last_updated_at = now() where key = 'arena.paid_vote_price_quon'`;
  await expect(page.getByRole("button", { name: "Cast free vote" })).toBeVisible();
  await page.getByRole("tab", { name: "Paid" }).click();
  await expect(page.getByRole("button", { name: "Cast 5 votes (150 Quon)" })).toBeVisible();
});
