import { expect } from "@playwright/test";
import { sql } from "../../local-backend/testing/backend.ts";
import { introduce } from "../../local-backend/testing/features/chats.ts";
import { callFunction } from "../../local-backend/testing/functions.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { button, press } from "../fixtures/button.ts";
import { test } from "../fixtures/test.ts";

test("a creator saves a work with its files, lists it and removes it", async ({ open }) => {
  const user = await createUser();
  const page = await open("/home/admin/me", { user });
  await press(page, /My Creations/);
  await press(page, "Novel");
  await press(page, "Create");
  await page.getByLabel("Quon").fill("2000000000");
  await press(page, "Save draft");
  await expect(page.getByText("Title required")).toBeVisible();
  await expect(page.getByText("Invalid Quon price")).toBeVisible();

  const fileInput = (name: string) => page.getByRole("group", { name }).locator("input");
  await page.getByLabel("Title").fill("Tides");
  await page.getByLabel("Quon").fill("12.5");
  await fileInput("Cover").setInputFiles("public/zumi-logo-icon.png");
  await fileInput("Asset file").setInputFiles({
    name: "tides.t#x?t",
    mimeType: "text/plain",
    buffer: Buffer.from("Once"),
  });
  await press(page, "Save draft");
  const card = page.getByRole("group", { name: "Tides" });
  await expect(card).toContainText("12.50 Quon");
  await press(card, "List");
  await expect(button(card, "Unlist")).toBeVisible();
  expect(await sql`select cover_url, asset_url from creator_novels where creator_id = ${user.id}`).toEqual([
    {
      cover_url: expect.stringMatching(/novel-cover\/\w+\.png$/),
      asset_url: expect.stringMatching(/novel\/\w+\.bin$/),
    },
  ]);

  await page.reload();
  await press(page, "Novel");
  await press(card, "Remove");
  await page.getByRole("alertdialog").getByRole("button").last().click();
  await expect(card).toContainText("removed");
  await expect(card.getByRole("button")).toHaveCount(0);
});

test("a user unblocks someone, and follows their legal status to the agreements", async ({ open }) => {
  const [user, pest] = await Promise.all([createUser(), createUser()]);
  await introduce(user, pest);
  await callFunction(user.client, "user-block-toggle", { targetUserId: pest.id, action: "block" });
  const page = await open("/home/admin/me", { user });
  await page.getByRole("link", { name: "Blocked Users" }).click();
  await expect(page.getByText(pest.displayName)).toBeVisible();
  await press(page, "Unblock");
  await expect(page.getByText("No blocked users yet")).toBeVisible();
  await page.reload();
  await expect(page.getByText("No blocked users yet")).toBeVisible();

  await page.goto("/home/admin/me/legal");
  await expect(page.getByText("Not submitted")).toBeVisible();
  await page.getByRole("link", { name: "View" }).click();
  await expect(page.getByText("You have not signed any agreement")).toBeVisible();
  await press(page, /^Quon Token Purchase Agreement/);
  await expect(page.getByRole("heading", { name: "1. What Quon is" })).toBeVisible();
});
