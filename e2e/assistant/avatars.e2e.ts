/*
 * Checks the profile's avatar editor and the one for My AI's three framings, from choosing a
 * picture to what is stored. choosePhoto puts a file into the page's file input without needing
 * one on disk. saveAndReopen loads the page afresh after saving, so the expectations that follow
 * it see stored data and not what the form still held. Where a test presses Save without
 * reopening, it polls the database instead.
 */
import { expect, type Page } from "@playwright/test";
import { backend, sql } from "../../local-backend/testing/backend.ts";
import { createEvent, enterContestant } from "../../local-backend/testing/features/pageants.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { button, press } from "../fixtures/button.ts";
import { holdBack } from "../fixtures/holdBack.ts";
import { test } from "../fixtures/test.ts";

async function choosePhoto(page: Page, name: string, buffer?: Buffer) {
  const picture = await fetch(`${backend.url}/storage/v1/object/public/avatars/templates/mascot/head.png`);
  // Without a buffer the file holds a real picture from the backend's storage, and the name is
  // free to differ from it; a given buffer replaces the content.
  const file = { name, mimeType: "image/png", buffer: buffer ?? Buffer.from(await picture.arrayBuffer()) };
  await page.locator("main input[type=file]").setInputFiles(file);
}

async function saveAndReopen(page: Page) {
  // Taken before saving, so the same page is reopened even if saving leads elsewhere.
  const address = page.url();
  await button(page, "Save").click();
  // Loading the page before this message appears could cut off the save that is still under way.
  await expect(page.getByText(/saved ✓/i)).toBeVisible();
  await page.goto(address);
}

test("a template and then a photo become the profile's avatar", async ({ open }) => {
  const user = await createUser();
  const page = await open("/home/avatar-editor", { user });
  await page.getByRole("button", { name: "Space" }).click();
  await page.getByRole("button", { name: "VoidAI" }).click();
  await saveAndReopen(page);
  await expect(page.getByRole("figure", { name: "VoidAI" })).toBeVisible();

  await page.getByRole("tab", { name: "Upload" }).click();
  // This is 5,242,881 bytes, one more than 5 MB. The zeros are no picture either, but the
  // complaint has to be about the size.
  await choosePhoto(page, "huge.png", Buffer.alloc(5 * 1024 * 1024 + 1));
  await expect(page.getByText("Image must be under 5MB")).toBeVisible();
  await choosePhoto(page, "Me.PNG");
  await expect(page.getByText("Uploaded, tap Save")).toBeVisible();
  await saveAndReopen(page);
  // Trying a halo on keeps the photo.
  await page.getByRole("tab", { name: "Halo" }).click();
  await page.getByRole("button", { name: "White Static" }).click();
  await saveAndReopen(page);
  const photo = page.getByRole("figure", { name: "My Photo" }).locator("img");
  // The file was chosen as "Me.PNG", yet the stored name is a new one in the user's own folder,
  // with a lower-case ending.
  await expect(photo).toHaveAttribute("src", new RegExp(`/${user.id}/avatar-\\d+_[0-9a-f]{32}\\.png$`));
  // An image that fails to load has a natural width of 0, so this proves that the stored file can
  // be read and decoded.
  await expect(photo).toHaveJSProperty("naturalWidth", 320);
});

test("an avatar that is saved late leads nobody back from where they have gone on to", async ({ open }) => {
  const page = await open("/home", { user: await createUser() });
  await page.getByRole("link", { name: "Change avatar" }).click();
  await page.getByRole("button", { name: "Space" }).click();
  // Set up before the press so that the save is caught. Only PATCH is named, which leaves reading
  // the profile undisturbed.
  const saved = await holdBack(page, "**/user_profiles?*", "PATCH");
  await press(page, "Save");
  await page.getByRole("link", { name: "Messages" }).click();
  await expect(page.getByRole("heading", { name: "Messages" })).toBeVisible();
  await saved();
  // The message shows that the late save has finished; checking the address earlier would pass
  // before a redirect had its chance.
  await expect(page.getByText("Avatar saved ✓")).toBeVisible();
  await expect(page).toHaveURL("/home/messages");
});

test("My AI's three framings are saved into one row, and never over a look that was not read, and a contestant reads who sees them", async ({
  open,
}) => {
  const user = await createUser();
  const page = await open("/home/profile/avatar", { user });
  const rows = async () => [
    ...(await sql`select source, template_id from my_ai_avatars where user_id = ${user.id}`),
  ];
  const apply = (name: string) =>
    page.getByRole("listitem").filter({ hasText: name }).getByRole("button", { name: "Apply all" }).click();

  await page.getByRole("button", { name: "Choose template" }).click();
  await page.getByRole("button", { name: "Missing images?" }).click();
  await expect(page.getByText("Generated 0 · Skipped 24")).toBeVisible();
  await apply("Anime Hero");
  await page.getByRole("tab", { name: "Full" }).click();
  // The template has filled all three framings, and the photo replaces just the one whose tab is
  // open. That mix is why the row below has no template_id.
  await choosePhoto(page, "full.png");
  await expect(page.getByText("Source: Mixed")).toBeVisible();
  await saveAndReopen(page);
  for (const [name, address] of [
    ["Head", /anime\/head/],
    ["Half", /anime\/half/],
    ["Full", /\/users\/.+\/full-\d+/],
  ] as const) {
    await page.getByRole("tab", { name }).click();
    await expect(page.getByRole("img", { name })).toHaveAttribute("src", address);
  }
  expect(await rows()).toEqual([{ source: "mixed", template_id: null }]);

  // Only one request fails, so the first read after the reload breaks and Retry gets through.
  // Until then Save stays disabled, as it would write over a look that the page does not know.
  await page.route("**/my_ai_avatars?*", (route) => route.fulfill({ status: 500, json: {} }), { times: 1 });
  await page.reload();
  await expect(button(page, "Retry")).toBeVisible();
  await expect(button(page, "Save")).toBeDisabled();
  await button(page, "Retry").click();
  await page.getByRole("button", { name: "Choose template" }).click();
  await apply("Animal Mascot");
  await button(page, "Save").click();
  // Polled because nothing else waits for the save. The list still has a single row: the mixed
  // look was replaced, not joined by a second one.
  await expect.poll(rows).toEqual([{ source: "template", template_id: "mascot" }]);

  await page.goto("/home/profile/avatar");
  await choosePhoto(page, "head.png");
  await expect(page.getByText("Source: Mixed")).toBeVisible();
  await button(page, "Save").click();
  await expect.poll(rows).toEqual([{ source: "mixed", template_id: null }]);

  const isPublic = page.getByText("Your contest page shows these pictures to everyone.");
  await page.goto("/home/profile/avatar");
  // A hidden text is also what a page shows while it loads, so the look must have been read before
  // its absence means anything.
  await expect(button(page, "Save")).toBeEnabled();
  await expect(isPublic).toBeHidden();
  const { id } = await enterContestant(await createEvent(), 1, user);
  // Entering the contest is not enough for the notice: the contestant's row has to point at this
  // user's look.
  await sql`
    update pageant_contestants set avatar_id = look.id from my_ai_avatars as look
    where look.user_id = ${user.id} and pageant_contestants.id = ${id}`;
  await page.reload();
  await expect(isPublic).toBeVisible();
});
