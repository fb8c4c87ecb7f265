/*
 * Sets up the browser tests in e2e, run in parallel after two global setups. A test has 90
 * seconds, a single action or expectation 15, and a forgotten "only" fails the run on CI.
 */
import { defineConfig } from "@playwright/test";
import { chromiumFlags, findChromium } from "./scripts/checks/chromium.ts";

export default defineConfig({
  testDir: "e2e",
  testMatch: "**/*.e2e.ts",
  globalSetup: ["./scripts/learning/keepLearned.ts", "./e2e/fixtures/globalSetup.ts"],
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  workers: "50%",
  timeout: 90_000,
  expect: { timeout: 15_000 },
  reporter: [["list"], ["json", { outputFile: ".local/reports/playwright.json" }]],
  use: {
    launchOptions: { executablePath: findChromium(), args: chromiumFlags },
    actionTimeout: 15_000,
    screenshot: "only-on-failure",
  },
});
