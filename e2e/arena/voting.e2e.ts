import { expect, type Page } from "@playwright/test";
import { GOOD_CARD } from "../../local-backend/stand-ins/cardPayment.ts";
import { sql } from "../../local-backend/testing/backend.ts";
import {
  createContestant,
  type TestContestant,
  voteRow,
} from "../../local-backend/testing/features/arena.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { loseReply } from "../fixtures/loseReply.ts";
import { test } from "../fixtures/test.ts";
import { ARENA, closeDialog, openVoteSheet, stripCard } from "./arena.ts";

async function voteFree(page: Page, contestant: TestContestant) {
  const sheet = await openVoteSheet(page, contestant);
  await sheet.getByRole("button", { name: "Vote Free" }).click();
}

async function payWith(page: Page, card: string) {
  await page.getByRole("textbox", { name: "Card number" }).fill(card);
  await page.getByRole("button", { name: "Pay $20.00 & Enter Draw" }).click();
}

async function openLuckyTab(page: Page, contestant: TestContestant) {
  await (await openVoteSheet(page, contestant)).getByRole("tab", { name: "Lucky" }).click();
}

test("the day's free votes count, and a device gives them to one account", async ({ open }) => {
  const rival = await createContestant();
  const [star, fan, sibling] = await Promise.all([createContestant(), createUser(), createUser()]);
  const page = await open(ARENA, { user: fan });

  for (const total of [1, 2]) {
    await voteFree(page, star);
    await expect(page.getByRole("dialog", { name: "Vote cast!" })).toContainText(
      `${star.name} · ${total} votes`,
    );
    await closeDialog(page);
    // The next confirmation waits for the vote alone, and adds it to the total that is known.
    await page.route(/\/rest\/v1\/contests\b/, () => {});
  }
  await page.unrouteAll();
  // The last one is cast elsewhere, while the sheet still offers it.
  const sheet = await openVoteSheet(page, star);
  await expect(sheet).toContainText("1 free votes remaining");
  await fan.client.from("votes").insert(voteRow(fan, star));
  await sheet.getByRole("button", { name: "Vote Free" }).click();
  await expect(page.getByText("Use paid voting")).toBeVisible();
  await expect(sheet).toContainText("No free votes left today");

  await page.reload();
  const ours = new RegExp(`${star.name}|${rival.name}`);
  await expect(
    page.getByRole("region", { name: "Live Rankings" }).getByRole("listitem").filter({ hasText: ours }),
  ).toHaveText([new RegExp(`${star.name}.*TH3$`), new RegExp(`${rival.name}.*TH0$`)]);

  const key = await page.evaluate(() => localStorage.getItem("zumi_vote_device_key") ?? "");
  const sameBrowser = await open(ARENA, { user: sibling, stored: { zumi_vote_device_key: key } });
  await voteFree(sameBrowser, star);
  await expect(sameBrowser.getByText("Device limit")).toBeVisible();

  const otherBrowser = await open(ARENA, { user: sibling });
  await voteFree(otherBrowser, star);
  await expect(otherBrowser.getByText(`${star.name} · 4 votes`)).toBeVisible();
});

test("whoever searches for a contestant votes for nobody whom they don't see", async ({ open }) => {
  const [chosen, sought] = await Promise.all([createContestant(), createContestant()]);
  const page = await open(ARENA);
  await stripCard(page, chosen.name).getByRole("button", { name: "Vote", exact: true }).click();
  await expect(page.getByRole("button", { name: chosen.name })).toBeInViewport({ ratio: 1 });

  await page.getByRole("searchbox").fill(sought.name);
  const confirm = page.getByRole("button", { name: "Confirm Vote" });
  await expect(confirm).toBeDisabled();
  await page.getByRole("button", { name: sought.name }).click();
  await confirm.click();
  await expect(page.getByRole("dialog", { name: `Vote for ${sought.name}` })).toBeVisible();
});

test("a lucky vote is declined, charged once though the connection breaks, and gives a ticket", async ({
  open,
}) => {
  const [star, fan] = await Promise.all([createContestant(), createUser()]);
  const page = await open(ARENA, { user: fan });
  const pool = async () =>
    Number((await page.getByRole("status", { name: "Prize Pool" }).innerText()).slice(1));
  const poolBefore = await pool();
  await expect(page.getByText(/^\d+% of each \$\d+ ticket goes to pool$/)).toBeVisible();

  await openLuckyTab(page, star);
  await payWith(page, "4000 0000 0000 0002");
  await expect(page.getByRole("dialog").getByRole("alert")).toHaveText("Your card was declined.");
  expect(await sql`select from votes where voter_id = ${fan.id}`).toHaveLength(0);

  // The card is charged, but nobody hears of it.
  await page.route(/stand-ins\/card$/, loseReply);
  await payWith(page, GOOD_CARD);
  const card = page.getByRole("dialog", { name: "Lucky Vote Cast!" });
  await expect(card).toContainText(/You have 1 lottery ticket in/);
  const ticket = (await card.getByText("Ticket Number").innerText()).split(": ")[1];
  await closeDialog(page);

  await expect(page.getByRole("region", { name: "My Lucky Tickets" })).toContainText(`1 / 10🎫 ${ticket}`);
  await expect.poll(pool).toBeGreaterThan(poolBefore);
  expect(await sql`select from private.vote_payments where voter_id = ${fan.id}`).toHaveLength(1);
});

test("the wheel stops on the stored prize, until no spins are left", async ({ open }) => {
  const user = await createUser();
  const page = await open(ARENA, { user });
  const openWheel = () => page.getByRole("button", { name: "Lucky Spin" }).click();
  const underPointer = () =>
    page.getByText("▼").evaluate((pointer) => {
      const { x, width, bottom } = pointer.getBoundingClientRect();
      return document.elementFromPoint(x + width / 2, bottom + 8)?.closest("g")?.textContent;
    });

  await openWheel();
  for (const spins of [1, 2]) {
    await page.getByRole("button", { name: "Spin!" }).click();
    await expect(page.getByText(`${spins}/2 today`)).toBeVisible();
    const [{ prize_name }] = await sql<[{ prize_name: string }]>`
      select prize_name from spin_results where user_id = ${user.id} order by created_at desc limit 1`;
    await expect(page.getByText(`🎉 ${prize_name}`)).toBeVisible();
    await expect.poll(underPointer).toBe(prize_name);
  }

  await page.reload();
  await openWheel();
  await expect(page.getByRole("button", { name: "No spins left" })).toBeDisabled();
});
