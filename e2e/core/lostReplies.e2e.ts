import { expect, type Page } from "@playwright/test";
import { createUser } from "../../local-backend/testing/users.ts";
import { button } from "../fixtures/button.ts";
import { test } from "../fixtures/test.ts";
import { pressWithLostReply } from "../fixtures/wallet.ts";
import { JOURNEYS, type Screen } from "./deeds.ts";

async function openScreenOf({ path, openScreen }: Screen, page: Page) {
  await page.goto(path);
  await openScreen?.(page);
}

for (const [name, createJourney] of Object.entries(JOURNEYS)) {
  test(`a ${name} whose reply was lost is told of on the next screen, and not done again`, async ({
    newPage,
  }) => {
    for (let index = 0, count = 1; index < count; index++) {
      const { user, screens, calls, success, timesDone, meanwhile, isOver } = await createJourney();
      count = screens.length;
      const [first, next] = [screens[index], screens[(index + 1) % screens.length]];
      if (!first || !next) throw new Error("There is no such screen.");
      const page = await newPage({ user });
      await openScreenOf(first, page);
      await pressWithLostReply(await first.prepare(page), calls);
      expect(await timesDone()).toBe(1);
      await meanwhile?.();

      await openScreenOf(next, page);
      await expect(page.getByText("Your last try went through")).toBeVisible();
      await expect(page.getByText(success)).toBeVisible();

      if (isOver) continue;
      // As a user does who did not read it.
      await openScreenOf(next, page);
      await (await next.prepare(page)).click();
      await expect(page.getByText("was not done again")).toBeVisible();
      expect(await timesDone()).toBe(1);
    }
  });
}

test("a report that never arrived is back in its form after a reload", async ({ open }) => {
  const page = await open("/home/feedback", { user: await createUser() });
  await page.getByLabel("Title").fill("A typo");
  await page.getByLabel("Description").fill("It says teh.");
  await page.route("**/rest/v1/rpc/*", (route) => route.abort());
  await button(page, "Submit feedback").click();
  await expect(page.getByText("it will not be done twice")).toBeVisible();

  await page.unrouteAll({ behavior: "wait" });
  await page.reload();
  await expect(page.getByText("your last try did not go through")).toBeVisible();
  await expect(page.getByLabel("Description")).toHaveValue("It says teh.");
});
