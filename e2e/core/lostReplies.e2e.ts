import { expect, type Page } from "@playwright/test";
import { createUser } from "../../local-backend/testing/users.ts";
import { button } from "../fixtures/button.ts";
import { test } from "../fixtures/test.ts";
import { pressWithLostReply } from "../fixtures/wallet.ts";
import { JOURNEYS, type Journey, type Screen } from "./deeds.ts";

async function openScreenOf({ path, openScreen }: Screen, page: Page) {
  await page.goto(path);
  await openScreen?.(page);
}

/** The reply is lost on one screen, and the user turns to the next. */
async function turnTo(next: Screen, page: Page, first: Screen, journey: Journey) {
  const { calls, success, timesDone, meanwhile, isOver } = journey;
  await openScreenOf(first, page);
  await pressWithLostReply(await first.prepare(page), calls);
  expect(await timesDone()).toBe(1);
  await meanwhile?.();

  await openScreenOf(next, page);
  await expect(page.getByText("Your last try went through")).toBeVisible();
  await expect(page.getByText(success)).toBeVisible();

  if (isOver) return;
  // As a user does who did not read it.
  await openScreenOf(next, page);
  await (await next.prepare(page)).click();
  await expect(page.getByText("was not done again")).toBeVisible();
  expect(await timesDone()).toBe(1);
}

for (const [name, createJourney] of Object.entries(JOURNEYS)) {
  test(`a ${name} whose reply was lost is told of on the next screen, and not done again`, async ({
    newPage,
  }) => {
    const journey = await createJourney();
    const others = await Promise.all(journey.screens.slice(1).map(createJourney));
    await Promise.all(
      [journey, ...others].map(async (each, index) => {
        const [first = each.screens[0], next = each.screens[0]] = each.screens.slice(index);
        await turnTo(next, await newPage({ user: each.user }), first, each);
      }),
    );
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
