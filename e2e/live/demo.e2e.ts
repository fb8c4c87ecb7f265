import { expect } from "@playwright/test";
import { press } from "../fixtures/button.ts";
import { test } from "../fixtures/test.ts";

test("the translation demo starts afresh after a stop and in another language", async ({ newPage }) => {
  const page = await newPage();
  await page.clock.install();
  await page.goto("/home/livestream/legacy");

  await press(page, /Start Broadcasting/);
  await press(page, "开始");
  await page.clock.runFor(6000);
  await expect(page.getByText("大家好，欢迎来到今天的直播")).toBeVisible();
  await press(page, "结束");
  await expect(page.getByText("00:00")).toBeVisible();
  await press(page, "开始");
  await expect(page.getByText("Waiting for speech...")).toBeVisible();

  await press(page, "Back");
  await press(page, /Join as Viewer/);
  await press(page, "English");
  await page.clock.runFor(10_000);
  await expect(page.getByRole("log")).toContainText("Today we will discuss");
  await press(page, /English/);
  await press(page, "日本語");
  await expect(page.getByRole("log")).toContainText("Waiting for content...");
  await page.clock.runFor(5000);
  await expect(page.getByRole("log")).toContainText("皆さん、こんにちは");
});
