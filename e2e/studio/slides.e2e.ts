/*
 * Makes pictures and presentations in a chat with My AI and examines what comes out. Files go in
 * through the page's file chooser, a form starts the work, and the result arrives as a download, a
 * chat entry and stored rows. A presentation is a ZIP archive, so the tests unpack it and look
 * into its XML and images. Routes set on the page hold requests back or let them fail. Waits for a
 * chooser or a download begin before the press that causes them, since an event that has already
 * passed would be missed.
 */
import { readFile, writeFile } from "node:fs/promises";
import { expect, type FileChooser, type Page } from "@playwright/test";
import { strFromU8, unzipSync } from "fflate";
import { imageMeta } from "image-meta";
import { sql } from "../../local-backend/testing/backend.ts";
import { createMyAIChat } from "../../local-backend/testing/features/chats.ts";
import { createUser } from "../../local-backend/testing/users.ts";
import { exifOf } from "../../src/platform/metadata/orientation.ts";
import { button, press } from "../fixtures/button.ts";
import { attach, chooseFromMenu, history, send } from "../fixtures/chat.ts";
import { test } from "../fixtures/test.ts";

const PICTURE = "public/apple-touch-icon.png";

/**
 * The way to the chooser is passed in as a function, because it may be a button of the form or the
 * chat's own menu. It is called only after the wait has begun.
 */
async function choose(page: Page, open: () => Promise<void>, files: Parameters<FileChooser["setFiles"]>[0]) {
  const chooser = page.waitForEvent("filechooser");
  await open();
  await (await chooser).setFiles(files);
}

test("a picture is made from a reference, stands once in the chat, and is published as a moment", async ({
  open,
}) => {
  const user = await createUser();
  const chatId = await createMyAIChat(user);
  const page = await open(`/home/messages/chat/${chatId}`, { user });
  await send(page, "Draw a picture");
  const tooLarge = test.info().outputPath("huge.png");
  // One byte above the limit: 10 × 1024 × 1024 + 1 = 10485761. The picture chosen together with it
  // must still be taken.
  await writeFile(tooLarge, Buffer.alloc(10 * 1024 * 1024 + 1));
  // Uploads wait for this promise, so the reference is surely still under way when the button is
  // checked. Without it a quick upload could be over before that.
  const line = Promise.withResolvers<void>();
  await page.route("**/task-attachments/**", (route) => line.promise.then(() => route.continue()));
  await choose(page, () => press(page, "Add file"), [tooLarge, PICTURE]);
  await expect(page.getByText("huge.png exceeds 10MB")).toBeVisible();
  await page.getByRole("textbox", { name: /What to draw/ }).fill(user.id);
  // Without the reference it would be another picture.
  await expect(button(page, "Generate")).toBeDisabled();
  line.resolve();
  // The same picture is added again by another way. The form then lists two references, but the
  // storage must hold a single object for both, and none for the file that was too large.
  await choose(page, () => attach(page, "Photos"), [PICTURE]);
  await expect(page.getByRole("combobox", { name: "Use as" })).toHaveCount(2);
  expect(
    await sql`select from storage.objects where bucket_id = 'task-attachments' and name like ${`${user.id}/%`}`,
  ).toHaveLength(1);

  await press(page, "16:9");
  await press(page, "Generate");
  await press(page, "Publish / Share");
  const words = page.getByRole("dialog").getByRole("textbox", { name: "Title" });
  // The title starts out as the words the picture was drawn from. What replaces them is stored as
  // both title and description.
  await expect(words).toHaveValue(user.id);
  await words.fill("My picture");
  await press(page, "Publish to Zumi");
  await expect(page.getByText("Published to Zumi Moments 🎉")).toBeVisible();
  expect(await sql`select type, title, description from posts where user_id = ${user.id}`).toEqual([
    { type: "moment", title: "My picture", description: "My picture" },
  ]);

  // The chat is loaded afresh, so a picture that was stored twice would show up here as a second
  // image.
  await page.reload();
  await expect(button(page, "Publish / Share")).toBeVisible();
  await expect(history(page).locator('img[src*="generated-images"]')).toHaveCount(1);
});

/**
 * The promise of the download is returned from an async function, so awaiting this helper waits
 * for the download itself, up to a minute. That holds only if the form is open and ready for a new
 * topic.
 */
async function startDeck(page: Page, template: string) {
  await page.getByRole("textbox", { name: /^Topic/ }).fill("Tea: a history");
  await press(page, template);
  const download = page.waitForEvent("download", { timeout: 60_000 });
  await press(page, "Generate");
  return download;
}

test("each template gives a real presentation, which is stored and can be listed", async ({ open }) => {
  // Triples the time limit, as four presentations are made one after another.
  test.slow();
  const user = await createUser();
  const page = await open(`/home/messages/chat/${await createMyAIChat(user)}`, { user });
  await send(page, "Make a PPT");
  // Each template is paired with a string that its first slide must contain, by which the
  // templates can be told apart.
  const accents = {
    "Business Clean": "2563EB",
    Creative: "FFEB3B",
    "Dark Luxury": "00D9FF",
    Editorial: "E8B547",
  };
  for (const [template, accent] of Object.entries(accents)) {
    const download = await startDeck(page, template);
    // The colon of the topic is replaced by an underscore in the file name.
    expect(download.suggestedFilename()).toBe("Tea_ a history.pptx");
    const file = await readFile(await download.path());
    const parts = unzipSync(file);
    // A part that is not in the archive reads as empty text, so the expectation fails with a
    // readable difference instead of an exception.
    const text = (name: string) => strFromU8(parts[name] ?? new Uint8Array());
    expect(text("ppt/presentation.xml")).toContain('<p:sldSz cx="12191695" cy="6858000"');
    expect(Object.keys(parts).filter((name) => /^ppt\/slides\/slide\d+\.xml$/.test(name))).toHaveLength(8);
    // The lookahead finds the picture without moving on, so picture and accent may come in either
    // order. The s flag lets the dot cross line breaks.
    expect(text("ppt/slides/slide1.xml")).toMatch(new RegExp(`(?=.*<p:pic>).*${accent}`, "s"));
    expect(text("ppt/notesSlides/notesSlide2.xml")).toContain("Why it matters now");

    await expect(page.getByText("Generated 8 slides · file downloaded")).toBeVisible();
    // Every round adds a project for this user, so the newest row comes first and is the one
    // taken.
    const [stored] =
      await sql`select final_pptx_url from ppt_projects where user_id = ${user.id} order by created_at desc`;
    // The stored file must equal the downloaded one byte for byte.
    expect(file.equals(Buffer.from(await (await fetch(stored?.final_pptx_url)).arrayBuffer()))).toBe(true);
    // Editorial is the last template, and its result stays open because the steps after the loop
    // list it on the Mall.
    if (template !== "Editorial") await press(page, "Make another");
  }

  await press(page, "List on Mall");
  await expect(page.getByRole("dialog").getByLabel("Title")).toHaveValue("Tea: a history");
  await press(page.getByRole("dialog"), "Cancel");
  await press(page, "Done");
  await expect(button(page, "Re-download")).toBeHidden();
  // With distinct, a single row proves that all of this user's tasks have the same status, not
  // just the latest.
  expect(await sql`select distinct status from chat_tasks where user_id = ${user.id}`).toEqual([
    { status: "completed" },
  ]);
});

test("slides of a document that was sent to My AI before are made from it, also when they are made anew another day", async ({
  open,
}) => {
  const user = await createUser();
  const page = await open(`/home/messages/chat/${await createMyAIChat(user)}`, { user });
  // The document consists of nothing but the user's id, which makes its text easy to find in the
  // requests to the language model further down.
  const report = { name: "Report.txt", mimeType: "text/plain", buffer: Buffer.from(user.id) };
  await choose(page, () => attach(page, "File"), [report]);
  await expect(history(page).getByRole("link", { name: /Report\.txt/ })).toBeVisible();
  // The message has to be stored before slides are asked for, since the form is to find the
  // document among what was sent earlier.
  await expect
    .poll(() => sql`select from chat_messages where sender_id = ${user.id} and content like '📎 %'`)
    .toHaveLength(1);

  await send(page, "Turn this report into slides");
  await expect(page.getByRole("textbox", { name: /^Topic/ })).toHaveValue("Report");
  await expect(page.getByRole("combobox", { name: "Use as" })).toHaveValue("content_source");
  await press(page, "Generate");
  await expect
    .poll(
      () => sql`
        select from stand_ins.records where port = 'languageModel' and strpos(request::text, ${user.id}) > 0`,
    )
    .toHaveLength(1);

  await expect(button(page, "Edit and redo")).toBeVisible({ timeout: 60_000 });
  // The second round starts from a page that was itself restored from the history, so the link to
  // the document has to survive being reopened more than once.
  for (const _ of ["another day", "the day after"]) {
    await page.reload();
    await chooseFromMenu(page, "Task history");
    await press(page, /^PPT/);
  }
  await press(page, "Edit and redo");
  await expect(button(page, "Generate")).toBeVisible();
  await expect(page.getByRole("combobox", { name: "Use as" })).toHaveValue("content_source");
});

/** As a phone stores what it took upright: lying, with a note that it is to be turned. */
async function uprightPhoto(page: Page) {
  const lying = await page.evaluate(async () => {
    const canvas = new OffscreenCanvas(4000, 3000);
    // A canvas that never had a context cannot be turned into a blob, so one is requested although
    // nothing is drawn.
    canvas.getContext("2d");
    return [...new Uint8Array(await (await canvas.convertToBlob({ type: "image/jpeg" })).arrayBuffer())];
  });
  const note = Buffer.concat([Buffer.from("Exif\0\0"), exifOf(6)]);
  // The note goes right behind the two bytes that open a JPEG, which splice also takes out of the
  // rest. 0xff, 0xe1 marks an Exif segment, and its length counts the two length bytes as well: a
  // note of 32 bytes gives 34. As the high byte is fixed at 0, the note may have at most 253
  // bytes.
  const begin = [...lying.splice(0, 2), 0xff, 0xe1, 0, note.length + 2];
  const buffer = Buffer.concat([Buffer.from(begin), note, Buffer.from(lying)]);
  return { name: "IMG_0001.JPG", mimeType: "image/jpeg", buffer };
}

/**
 * White on a transparent ground, which could not be seen on a white slide. The canvas is 60 by 30,
 * with a bar of 40 by 10 in the middle.
 */
async function whiteLogo(page: Page) {
  const letters = await page.evaluate(async () => {
    const canvas = new OffscreenCanvas(60, 30);
    const context = canvas.getContext("2d");
    if (context) context.fillStyle = "white";
    context?.fillRect(10, 10, 40, 10);
    return [...new Uint8Array(await (await canvas.convertToBlob()).arrayBuffer())];
  });
  return { name: "logo.png", mimeType: "image/png", buffer: Buffer.from(letters) };
}

test("a phone's photo stands upright in the slides and no larger than they show it, and a white logo on a plate", async ({
  open,
}) => {
  const user = await createUser();
  const page = await open(`/home/messages/chat/${await createMyAIChat(user)}`, { user });
  await send(page, "Make a PPT");
  const chooser = page.waitForEvent("filechooser");
  await press(page, "Add file");
  await (await chooser).setFiles(await uprightPhoto(page));
  await expect(page.getByRole("combobox", { name: "Use as" })).toHaveValue("product_image");
  // The services that work from a picture may ignore the note, too.
  const [stored] = await sql`select file_url from task_attachments where user_id = ${user.id}`;
  const bytes = await (await fetch(stored?.file_url)).arrayBuffer();
  // The lying photo had 4000 by 3000 pixels, so swapped sides show that the stored file itself was
  // turned.
  expect(imageMeta(new Uint8Array(bytes))).toMatchObject({ width: 3000, height: 4000 });

  await choose(page, () => press(page, "Add file"), await whiteLogo(page));
  await page.getByRole("combobox", { name: "Use as" }).nth(1).selectOption("logo");
  // The chosen role is stored on its own, so the test waits for it before the deck is started.
  await expect
    .poll(() => sql`select role from task_attachments where user_id = ${user.id} order by order_index`)
    .toEqual([{ role: "product_image" }, { role: "logo" }]);
  const file = await readFile(await (await startDeck(page, "Business Clean")).path());
  const media = Object.entries(unzipSync(file)).filter(([name]) => name.startsWith("ppt/media/"));
  const sizesOf = (type: RegExp) =>
    media.flatMap(([name, picture]) => (type.test(name) ? imageMeta(picture) : []));
  // The list must hold exactly one JPEG, so the full-size photo is not in the file as well. The
  // proportions are kept: 1870 × 4 / 3 is 2493.3, rounded up to 2494.
  expect(sizesOf(/jpe?g$/)).toEqual([expect.objectContaining({ width: 1870, height: 2494 })]);
  // The logo's file is 10 pixels wider and higher than the 60 by 30 that were uploaded. Other PNG
  // files may stand beside it.
  expect(sizesOf(/png$/)).toContainEqual(expect.objectContaining({ width: 70, height: 40 }));
});

test("a refused upload fails the deck, and re-assembly succeeds although a picture cannot be had", async ({
  open,
}) => {
  const user = await createUser();
  const page = await open(`/home/messages/chat/${await createMyAIChat(user)}`, { user });
  // Storing the finished file fails from here on, yet the download must still arrive, because
  // startDeck waits for it.
  await page.route("**/published-media/**", (route) => route.abort());
  // The first failure cannot even be noted, as when the connection is gone.
  const noting = /\/ppt_projects\?id=.*&select=id$/;
  await page.route(noting, (route) => route.abort());
  await send(page, "Make a PPT");
  await startDeck(page, "Business Clean");
  await expect(button(page, "Re-assemble")).toBeVisible();
  await expect(page.getByText("Preparing assembly…")).toBeVisible();

  // Now the failure can be noted while the upload is still refused, so this attempt ends with a
  // message that names the step.
  await page.unroute(noting);
  await press(page, "Re-assemble");
  await expect(page.getByText(/^client_assemble: /)).toBeVisible();

  // Uploads work again, and just one picture is answered with 404. The header lets the page's
  // script read that answer from another origin; without it the request would look like a broken
  // connection.
  await page.unrouteAll();
  await page.route(
    "**/generated-images/**",
    (route) => route.fulfill({ status: 404, headers: { "access-control-allow-origin": "*" } }),
    { times: 1 },
  );
  await press(page, "Re-assemble");
  await expect(page.getByText(/^PPT generated, but 1\/\d+ images failed$/)).toBeVisible();
  await expect(page.getByText(/generated-images\/.+\.png$/)).toBeVisible();
});

test("slides whose pictures failed are told of, and re-assembly gets them", async ({ open }) => {
  const user = await createUser();
  const page = await open(`/chat/${await createMyAIChat(user)}`, { user });
  await send(page, "Make a PPT");
  // With "[busy]" in the topic, two slides are expected to come back without a picture. The deck
  // itself must still be made.
  await page.getByRole("textbox", { name: /^Topic/ }).fill(`[busy] ${user.id}`);
  await press(page, "Generate");
  await expect(page.getByText(/^PPT generated, but 2 slides have no picture$/)).toBeVisible({
    timeout: 60_000,
  });
  await expect(page.getByText(/^2 slides have no picture\. "Re-assemble" tries/)).toBeVisible();

  const download = page.waitForEvent("download", { timeout: 60_000 });
  await press(page, "Re-assemble");
  const parts = unzipSync(await readFile(await (await download).path()));
  expect(strFromU8(parts["ppt/slides/slide1.xml"] ?? new Uint8Array())).toContain("<p:pic>");
  await expect(page.getByText(/^2 ok \/ 2 total/)).toBeVisible();
  await expect(page.getByText(/have no picture/)).toBeHidden();
  // The chat must end with one link to a presentation although it was assembled twice.
  await expect(history(page).getByRole("link", { name: /\.pptx/ })).toHaveCount(1);
});
