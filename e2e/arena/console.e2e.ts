/*
 * Takes administrators and fans through the contest console and the arena, and checks the results
 * on screen and in the database. Helpers create the people, contestants and listings, and the
 * browser does the work under test. Direct SQL changes rows behind an open page, as when a session
 * ends or a colleague decides first.
 */
import { randomUUID } from "node:crypto";
import { expect, type Page } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import {
  createOperator,
  makeAdminWithPassword,
  openAdminSession,
} from "../../local-backend/testing/features/admins.ts";
import {
  buyLuckyVote,
  createContestant,
  createSideContest,
} from "../../local-backend/testing/features/arena.ts";
import { createListing } from "../../local-backend/testing/features/numbers.ts";
import { makeEnterprise } from "../../local-backend/testing/features/organizations.ts";
import { feedSpeech } from "../../local-backend/testing/features/speech.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { stepUp } from "../fixtures/stepUp.ts";
import { test } from "../fixtures/test.ts";
import { ARENA, CONSOLE, stripCard } from "./arena.ts";

// These journeys own what they change of the shared season: the normal vote's price, the login bonus, the number
// of winners and the draw. Only the first saves.

const openTab = (page: Page, name: string) => page.getByRole("tab", { name, exact: true }).click();

test("an administrator sets a price and adds a contestant, whom a fan talks to and supports", async ({
  open,
}) => {
  const [admin, fan] = await Promise.all([createOperator(), createUser()]);
  const name = `Lucía ${randomUUID().slice(0, 8)}`;
  // Reads the whole row anew at each call, so that a comparison also reveals columns that changed
  // unasked.
  const readSeason = async () => (await sql`select * from arena_config where is_active`)[0];
  const before = await readSeason();

  const page = await open(ARENA, { user: admin, screen: "desktop" });
  await page.getByRole("button", { name: "Manage" }).click();
  // This tab reads the season before the first one saves, and so goes on with outdated values.
  const otherTab = await page.context().newPage();
  await otherTab.goto(`${CONSOLE}?tab=freeVotes`);
  await expect(otherTab.getByLabel("Login Bonus Votes")).toHaveValue("");

  await openTab(page, "Pricing");
  await page.getByLabel("Normal Vote Price").fill("3.5");
  await openTab(page, "Free Votes");
  await page.getByLabel("Login Bonus Votes").fill("2");
  await openTab(page, "Lucky");
  await page.getByLabel("Number of Winners").fill("4");
  await page.getByRole("button", { name: "Save Config" }).click();
  await expect(page.getByText("Saved!")).toBeVisible();
  const saved = { price_normal_vote: "3.50", login_bonus: 2, lucky_draw_count: 4 };
  // Columns other than the saved ones and updated_at must be as before. The price typed as 3.5
  // comes back as the string 3.50.
  expect(await readSeason()).toEqual({ ...before, ...saved, updated_at: expect.any(Date) });

  // What the other tab read before that save takes none of it back.
  await otherTab.getByLabel("Invite Bonus Votes").fill("1");
  // Only this field collides: the database now has 2, the form 5. The invite bonus was changed in
  // this tab alone.
  await otherTab.getByLabel("Login Bonus Votes").fill("5");
  await otherTab.getByRole("button", { name: "Save Config" }).click();
  const notice = otherTab.getByRole("alert").filter({ hasText: "changed in the meantime" });
  // A single definition means a single conflict, shown with the value saved by the first tab.
  await expect(notice.getByRole("definition")).toHaveText(["2"]);
  await expect(otherTab.getByLabel("Login Bonus Votes")).toHaveValue("5");
  await notice.getByRole("button", { name: "Use new version" }).click();
  await otherTab.getByRole("button", { name: "Save Config" }).click();
  await expect(otherTab.getByText("Saved!")).toBeVisible();
  // Taking the new version put the login bonus back to 2, while the invite bonus typed here was
  // kept and saved.
  expect(await readSeason()).toMatchObject({ ...saved, invite_bonus: 1 });
  await otherTab.close();

  await openTab(page, "Contestants");
  await page.getByRole("button", { name: "Add Contestant" }).click();
  await page.getByRole("textbox", { name: "Name" }).fill(name);
  await page.getByLabel("Country Code").fill("co");
  await page.getByRole("button", { name: "Save", exact: true }).click();
  const row = page.getByRole("group", { name });
  // Uses a strip of the page itself as the photo, 1440 wide and side high. A height of 300 is
  // refused as too small; 900 is accepted.
  const upload = async (side: number) => {
    const buffer = await page.screenshot({ clip: { x: 0, y: 0, width: 1440, height: side } });
    await row.locator("input[type=file]").setInputFiles({ name: "photo.png", mimeType: "image/png", buffer });
  };
  await upload(300);
  await expect(page.getByText("Image too small")).toBeVisible();
  await upload(900);
  await expect(row.getByRole("button", { name: "Replace" })).toBeEnabled();
  await row.getByRole("button", { name: "Edit" }).click();
  await row.getByLabel("AI Personality").fill(`the wit of ${name}`);
  // What was typed outlasts a look at another tab.
  await openTab(page, "Pricing");
  await openTab(page, "Contestants");
  await row.getByRole("button", { name: "Save AI Personality" }).click();
  await expect(row.getByRole("button", { name: "Edit" })).toBeVisible();

  const arena = await open(ARENA, { user: fan });
  const card = stripCard(arena, name);
  await card.scrollIntoViewIfNeeded();
  // The strip was 1440 wide, so a width of 1200 shows that the picture has been scaled down on its
  // way.
  await expect(card.locator("img")).toHaveJSProperty("naturalWidth", 1200);
  await card.getByRole("button", { name: "My AI" }).click();
  await expect(arena.getByRole("log")).toContainText("introduce yourself");
  // Finds the persona in the recorded requests to the language model, which shows that the
  // administrator's words get there. The unique name in it keeps other tests' requests out, and
  // strpos takes the text literally, without wildcards.
  expect(
    await sql`select from stand_ins.records where port = 'languageModel' and strpos(request::text, ${`the wit of ${name}`}) > 0`,
  ).not.toHaveLength(0);

  await arena.getByRole("button", { name: "Call", exact: true }).click();
  // Each phrase is answered in the log before the next is spoken, so the call has to go on
  // listening after its first reply.
  for (const phrase of ["Where are you from?", "Good luck!"]) {
    await feedSpeech(fan, phrase);
    await expect(arena.getByRole("log")).toContainText(`I heard: “${phrase}”`);
  }
  await arena.getByRole("button", { name: "End", exact: true }).click();
  await arena.getByRole("button", { name: `Support ${name}` }).click();
  await openTab(arena, "Normal Vote");
  // The fan is asked for the price that the administrator saved as 3.5.
  await expect(arena.getByRole("button", { name: "Pay $3.50 & Vote" })).toBeEnabled();
});

for (const path of [CONSOLE, "/home/admin/org"]) {
  test(`a persona outlasts the admin session in which it was written: ${path}`, async ({ open }) => {
    const [admin, { id, name }] = await Promise.all([createUser(), createContestant()]);
    await makeEnterprise(admin, { steppedUp: false });
    await makeAdminWithPassword(admin, "second-secret");
    await openAdminSession(admin);
    const page = await open(path, { user: admin });
    await openTab(page, "Contestants");
    const row = page.getByRole("group", { name });
    await row.getByRole("button", { name: "Edit" }).click();
    await row.getByLabel("AI Personality").fill("patient");
    // Revoked after the typing and before the save, so that the save is what runs into the ended
    // session.
    await sql`update admin_sessions set revoked_at = now() where user_id = ${admin.id}`;
    await row.getByRole("button", { name: "Save AI Personality" }).click();

    await stepUp(page);
    // The first press led only to the step-up. The text is not typed again, so it has to have
    // stayed in the field.
    await row.getByRole("button", { name: "Save AI Personality" }).click();
    await expect(row.getByRole("button", { name: "Edit" })).toBeVisible();
    expect(await sql`select avatar_personality from contestants where id = ${id}`).toEqual([
      { avatar_personality: "patient" },
    ]);
  });
}

test("the draw's ranked winners are the same for everyone", async ({ open }) => {
  const [admin, ...voters] = await Promise.all([
    createOperator({ scope_module: "contest" }),
    createUser(),
    createUser(),
  ]);
  const star = await createContestant({ contestId: await createSideContest() });
  for (const voter of voters) {
    await buyLuckyVote(voter, star);
  }

  const page = await open(`${CONSOLE}?tab=luckyDraw`, { user: admin });
  await page.getByLabel("Number of Winners").fill("4");
  await page.getByLabel("Prize amount 1").fill("750");
  await page.getByRole("button", { name: "Draw Now" }).click();
  const question = page.getByRole("alertdialog");
  // The first prize is typed above and the others come from the form: 750 + 500 + 200 + 200 =
  // 1,650.
  await expect(question).toContainText("up to $1,650.00 in all");
  // The double click must not draw twice; four rows in the results, and not eight, show that it
  // did not.
  await question.getByRole("button", { name: "Draw Now" }).dblclick();
  await expect(page.getByText("Draw complete! 4 winner(s)")).toBeVisible();

  const winners = await sql`select ticket_number from lucky_draw_results order by prize_rank`;
  expect(winners).toHaveLength(4);
  // Pairs each ticket with its prize and escapes the dollar sign for the pattern. Joined with .*,
  // the rows have to appear in the order of their rank.
  const rows = [750, 500, 200, 200].map((amount, index) => `${winners[index]?.ticket_number}\\$${amount}`);
  for (const user of voters) {
    const arena = await open(ARENA, { user });
    await expect(arena.getByRole("region", { name: "Draw Results" })).toContainText(
      new RegExp(rows.join(".*")),
    );
  }
});

test("an administrator of users reviews listings, and nothing else", async ({ open }) => {
  const [admin, seller] = await Promise.all([createOperator({ scope_module: "users" }), createUser()]);
  const { number } = await createListing(seller, 88);
  const listing = { zumi_number: number };
  await sql`update number_marketplace set status = 'pending' where zumi_number = ${number}`;
  // Goes through the administrator's own client, so that the database applies this person's
  // rights, and returns the rows that were changed.
  const setStatus = (status: string) =>
    admin.client.from("number_marketplace").update({ status }).match(listing).select("status");
  // PostgreSQL's code for insufficient privilege: even a reviewer may not set this status.
  expect((await setStatus("FROZEN")).error?.code).toBe("42501");

  const page = await open(`${CONSOLE}?tab=contests`, { user: admin });
  await expect(page.getByRole("tab")).toHaveText(["Market"]);
  // The address asked for contests, but the only tab this administrator has is opened instead.
  await expect(page).toHaveURL(/\?tab=marketplace$/);
  const card = page.getByRole("group", { name: number });
  const approve = card.getByRole("button", { name: "Approve" });
  await approve.click();
  await expect(approve).toBeHidden();

  await sql`update number_marketplace set status = 'pending' where zumi_number = ${number}`;
  await page.reload();
  await expect(card).toBeVisible();
  // Approved after the page has read the listing as pending, so the click on Reject comes too
  // late.
  await sql`update number_marketplace set status = 'active' where zumi_number = ${number}`;
  await card.getByRole("button", { name: "Reject" }).click();
  await expect(page.getByText("A colleague has already approved this.")).toBeVisible();
  await expect(approve).toBeHidden();

  // An update that reaches no row gives an empty list and no error, so the seller's view is read
  // too: the listing is still active.
  expect((await setStatus("rejected")).data).toEqual([]);
  expect((await seller.client.from("number_marketplace").select("status").match(listing)).data).toEqual([
    { status: "active" },
  ]);
  const repriced = await admin.client
    .from("arena_config")
    .update({ price_lucky_vote: 1 })
    .eq("is_active", true)
    .select();
  // The season's price is out of reach in the same quiet way: no row is changed and no error is
  // needed to tell.
  expect(repriced.data).toEqual([]);
});

test("a price that the browser cannot read is neither saved as none nor left behind", async ({ open }) => {
  const page = await open(`${CONSOLE}?tab=pricing`, { user: await createOperator() });
  const price = page.getByLabel("Lucky Vote Price");
  await price.fill("");
  // Typed key by key, because fill refuses text that is not a number in a number field. The keys
  // 2e could begin 2e3, but on their own they have no value, and the field reports itself as
  // empty.
  await price.pressSequentially("2e");
  // Saving and changing the tab are both stopped, and the focus goes back to the price.
  for (const act of [
    () => page.getByRole("button", { name: "Save Config" }).click(),
    () => openTab(page, "Free Votes"),
  ]) {
    await act();
    await expect(price).toBeFocused();
  }
  await price.fill("20");
  // With a readable price the same change of tab goes through.
  await openTab(page, "Free Votes");
  await expect(price).toBeHidden();
});
