import { expect, type Page } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import {
  createEvent,
  createQualifiedUser,
  enterContestant,
} from "../../local-backend/testing/features/pageants.ts";
import { test } from "../fixtures/test.ts";

const ANSWERS = [1, 2, 3, 4, 5, 6, 7, 8].map(
  (n) => `Answer ${n}, my best Q4: plan A: win.\n\n${"好".repeat(n * 100)}`,
);

async function press(page: Page, name: string, times = 1) {
  for (let done = 0; done < times; done++)
    await page.getByRole("button", { name, exact: true }).last().click();
}

test("a user registers past a taken number, and a visitor reads the answers after the review, which a second registration begins with", async ({
  open,
}) => {
  const [event, user] = await Promise.all([
    createEvent({ status: "registration", theme_config: sql.json({ show_country_flag: true }) }),
    createQualifiedUser(),
  ]);
  await enterContestant(event, 7);
  const setIdentity = (status: string) =>
    sql`update users set kyc_status = ${status} where user_id = ${user.id}`;
  await setIdentity("manual_review");
  const page = await open(`/pageant/${event.slug}/register`, { user });
  await page.getByRole("link", { name: "Go to KYC" }).click();
  await expect(page.getByText("Under review")).toBeVisible();
  await setIdentity("verified");
  await page.goBack();

  await press(page, "Next");
  await page.getByLabel("Display name").fill("Mia");
  await page.getByLabel("Attribute").selectOption("AU");
  await page.getByLabel("Contestant number").fill("7");
  await expect(page.getByText("This number is taken")).toBeVisible();
  await page.getByLabel("Contestant number").fill("6");
  await press(page, "Next", 3);

  await expect(page.getByText("These answers appear on your public page.")).toBeVisible();
  await page.getByLabel("Q1.").fill("x".repeat(49).padEnd(60));
  await press(page, "Save KB → Next");
  await expect(page.getByText("Q1 needs ≥50 chars")).toBeVisible();
  for (const [index, answer] of ANSWERS.entries()) await page.getByLabel(`Q${index + 1}.`).fill(answer);
  await page.reload();
  await press(page, "Next", 4);
  await press(page, "Save KB → Next");
  await page.getByLabel("Paste any extra content").fill("A private diary that only my avatar may know.");
  await press(page, "Upload → Next");
  await enterContestant(event, 6);
  await press(page, "Submit Register");
  await expect(page.getByText("This number is taken")).toBeVisible();

  await press(page, "Back", 5);
  await page.getByLabel("Contestant number").fill("8");
  await press(page, "Next", 3);
  for (const name of ["Save KB → Next", "Upload → Next", "Submit Register"]) await press(page, name);
  await expect(page.getByText("Pending review")).toBeVisible();
  await page.goto("/arena");
  await page.getByRole("link", { name: "My entry" }).click();
  await expect(page.getByText("Pending review")).toBeVisible();
  await page.goto(`/pageant/${event.slug}/register`);
  await expect(page.getByText("You have already registered for this event.")).toBeVisible();

  await sql`select private.review_pageant_contestant(${event.slug}, 8, 'active')`;
  const visitor = await open(`/pageant/${event.slug}`);
  await visitor.getByRole("link", { name: "#8 · 🇦🇺 Mia" }).click();
  const answers = visitor.getByRole("region", { name: "About this Contestant" }).locator("details > p");
  await expect.poll(() => answers.allTextContents()).toEqual(ANSWERS);
  await expect(answers.filter({ visible: true })).toHaveCount(2);

  await expect(visitor.getByRole("button", { name: "Vote for this Contestant" })).toBeVisible();
  await sql`select private.review_pageant_contestant(${event.slug}, 8, 'eliminated')`;
  await visitor.reload();
  await expect(visitor.getByText("This contestant is not taking votes.")).toBeVisible();

  await sql`delete from pageant_contestants where user_id = ${user.id}`;
  await page.reload();
  await press(page, "Next", 4);
  for (const [index, answer] of ANSWERS.entries())
    await expect(page.getByLabel(`Q${index + 1}.`)).toHaveValue(answer);
});
