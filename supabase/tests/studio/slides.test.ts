import { renderAsync } from "@resvg/resvg-js";
import { expect, onTestFinished, test, vi } from "vitest";
import { serviceClient, sql } from "../../../local-backend/testing/backend.ts";
import { storedMessages } from "../../../local-backend/testing/features/chats.ts";
import { createTask, leaveAlone, startProject } from "../../../local-backend/testing/features/video.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";
import { replicateImageAdapters } from "../../functions/_shared/adapters/replicateImage.ts";
import { generateImage } from "../../functions/studio/images/generatedImages.ts";

/**
 * Uploads a file to the user's own folder and links it to the task. The path ends in the role, so
 * a task can have one such file for each role. All are sent as plain text: what a file is meant to
 * be stands in the row's file_type.
 */
async function attach(
  user: TestUser,
  task_id: string,
  role: string,
  content: string,
  metadata?: { filename: string },
) {
  const bucket = user.client.storage.from("task-attachments");
  const path = `${user.id}/${task_id}/${role}`;
  await bucket.upload(path, content, { contentType: "text/plain" });
  const file_url = bucket.getPublicUrl(path).data.publicUrl;
  // Roles that are not listed, such as logo, reference and product_image, count as images.
  const file_type =
    { data_source: "spreadsheet", content_source: "pdf", brand_guide: "doc" }[role] ?? "image";
  const row = { task_id, file_url, role, file_type, ...(metadata && { metadata }) };
  await user.client.from("task_attachments").insert(row).throwOnError();
  return file_url;
}

/**
 * A task can be passed in so that attachments are there before the deck starts, or so that a new
 * deck takes over the task of a failed one.
 */
async function startDeck(user: TestUser, topic: string, task?: Awaited<ReturnType<typeof createTask>>) {
  const brief = { topic, target_slide_count: 4, template_key: "creative" };
  const project = await startProject(user, "ppt", brief, task);
  const start = (as = user) =>
    callFunction(as.client, "ppt-orchestrator", { project_id: project.id, action: "start" });
  // Reads past the row rules, so it shows the deck's true state whoever is signed in.
  const row = async () => (await sql`select * from ppt_projects where id = ${project.id}`)[0];
  return { ...project, start, row };
}

/**
 * Searches the whole request as text, so the words may stand in any of its fields.
 */
const asked = (port: string, words: string) =>
  sql`select request from stand_ins.records where port = ${port} and strpos(request::text, ${words}) > 0`;

test("calls at once paint one picture, from a reference of our own storage, and only for the owner", async () => {
  const [user, other] = await Promise.all([createUser(), createUser()]);
  const task = await createTask(user, "image");
  // The table accepts an outside address. It is added before the user's own file, so the picture
  // shows that it was passed over and not merely that it came second.
  const outside = {
    task_id: task.taskId,
    file_url: "https://elsewhere.example/a.png",
    role: "reference",
    file_type: "image",
  };
  await user.client.from("task_attachments").insert(outside).throwOnError();
  const url = await attach(user, task.taskId, "reference", "picture");
  const wish = { prompt: `${user.id} 在雨里`, aspect_ratio: "4:3", image_input_strength: 0.7 };
  const project = { ...wish, user_id: user.id, task_id: task.taskId };
  // These queries are sent only when awaited, so the loop makes them one after another.
  for (const refused of [
    other.client.from("image_projects").insert({ ...project, user_id: other.id }),
    user.client.from("image_projects").insert({ ...project, status: "done" }),
    user.client.from("image_projects").insert({ ...project, image_url: url }),
  ]) {
    expect((await refused).error?.code).toBe("42501");
  }

  const { id } = await startProject(user, "image", wish, task);
  const advance = ({ client }: TestUser) =>
    callFunction(client, "image-orchestrator", { project_id: id, action: "advance" });
  expect((await advance(other)).status).toBe(404);
  // Three calls at once must lead to the single request expected below, which holds the user's own
  // file as its reference.
  await Promise.all([advance(user), advance(user), advance(user)]);
  await expect
    .poll(async () => (await user.client.from("image_projects").select().single()).data?.status)
    .toBe("done");
  expect(await asked("image", user.id)).toEqual([
    { request: { prompt: `[en] ${wish.prompt}`, shape: "4:3", reference: { url, strength: 0.7 } } },
  ]);
  expect((await storedMessages(task.chatId)).map(({ content_type }) => content_type)).toEqual(["image"]);
  expect((await other.client.from("image_projects").select()).data).toEqual([]);
});

test("a deck is planned once, from its attachments, and its owner can only finish it, which posts it once", async () => {
  const [user, other] = await Promise.all([createUser(), createUser()]);
  const task = await createTask(user, "ppt");
  const logo_url = await attach(user, task.taskId, "logo", "logo");
  const product = await attach(user, task.taskId, "product_image", "product");
  // Sixteen characters 950 times make 15,200. The mark after them in the data source reaches the
  // language model only if the file is read that far. The brand guide is twice as long, and its
  // end is reported as left out.
  const pages = "Tea is a plant. ".repeat(950);
  await attach(user, task.taskId, "data_source", `${pages} sold,${user.id}`);
  await attach(user, task.taskId, "brand_guide", pages.repeat(2), { filename: "Book.txt" });
  // Begins like a PDF but holds no text that can be taken from it, so the chat must say that
  // nothing came of it.
  await attach(user, task.taskId, "content_source", "%PDF-1.7 locked", { filename: "Scan.pdf" });
  const deck = await startDeck(user, "Tea", task);
  // Gives the error's message, or undefined if the change went through.
  const move = async (status: string) =>
    (await user.client.from("ppt_projects").update({ status }).eq("id", deck.id)).error?.message;
  // A deck that has not been planned cannot be declared finished, even by its owner.
  expect(await move("done")).toBe("CONFLICT");

  expect((await deck.start(other)).status).toBe(404);
  await Promise.all([deck.start(), deck.start()]);
  await expect.poll(deck.row).toMatchObject({ status: "assembling", brand: { logo_url } });
  // The deck was started twice at once, yet its plan was asked for once.
  expect(await asked("languageModel", `sold,${user.id}`)).toHaveLength(1);
  // Else the slides would look as if they came from it.
  await expect
    .poll(async () => (await storedMessages(task.chatId)).map(({ content }) => content))
    .toContainEqual(expect.stringMatching(/nothing from "Scan.pdf".*the end of "Book.txt"/s));
  const { data: slides } = await user.client.from("ppt_slides").select().order("slide_index").throwOnError();
  expect(slides.map(({ slide_type }) => slide_type)).toEqual([
    "title",
    "section_intro",
    "data_chart",
    "closing",
  ]);
  // The product's own photo is used as it is, and only the second slide needs a painted picture.
  expect(slides[0]?.image_url).toBe(product);
  expect(slides[1]?.image_url).toContain("/generated-images/");
  // This template's last layout has no place for one.
  expect(slides[3]?.image_url).toBeNull();

  expect((await other.client.from("ppt_slides").select()).data).toEqual([]);
  expect(
    (await user.client.from("ppt_slides").update({ title: "x" }).eq("project_id", deck.id)).error?.code,
  ).toBe("42501");
  // The awaits run in order, so each move starts from the status the last one left: from
  // "assembling" the owner may go to "failed", back again and on to "done", but not to "planning",
  // and nothing leaves "done" for "failed".
  expect([
    await move("planning"),
    await move("failed"),
    await move("assembling"),
    // Two devices draw it, and only one can.
    await move("failed"),
    await move("done"),
    await move("failed"),
  ]).toEqual(["CONFLICT", undefined, undefined, undefined, undefined, "CONFLICT"]);

  const decks = user.client.from("ppt_projects");
  // The deck is already done, so both updates only bring a new file.
  for (const final_pptx_url of ["https://files.example/tea?v=1", "https://files.example/tea?v=2"])
    await decks.update({ status: "done", final_pptx_url }).eq("id", deck.id).throwOnError();
  // The message has the deck's own id, so the second file replaces the first in the chat and does
  // not add another message.
  expect((await storedMessages(task.chatId)).filter(({ id }) => id === deck.id)).toMatchObject([
    { content_type: "text", content: "📎 Tea.pptx\nhttps://files.example/tea?v=2" },
  ]);
});

test("a finished deck gets the pictures that failed, and no other is made again", async () => {
  const user = await createUser();
  const deck = await startDeck(user, `[busy] ${user.id}`);
  const pictures = async () => {
    const slides =
      await sql`select image_url from ppt_slides where project_id = ${deck.id} order by slide_index`;
    return slides.map(({ image_url }) => image_url);
  };
  await deck.start();
  await expect.poll(deck.row).toMatchObject({ status: "assembling" });
  // The topic's mark makes the first requests for pictures fail, and the deck reaches "assembling"
  // without them.
  expect(await pictures()).toEqual([null, null, null, null]);

  // Takes the owner's road to a second round: finish the deck, set its task back to "generating"
  // with the deck's id in the draft, and start it again. It uses only the user's own rights.
  async function makeAgain() {
    const done = { status: "done", final_pptx_url: "https://files.example/deck" };
    await user.client.from("ppt_projects").update(done).eq("id", deck.id).throwOnError();
    const draft_data = { ppt_project_id: deck.id, status_phase: "generating" };
    const tasks = user.client.from("chat_tasks");
    await tasks.update({ status: "generating", draft_data }).eq("id", deck.taskId).throwOnError();
    await deck.start();
    await expect.poll(deck.row).toMatchObject({ status: "assembling" });
    return pictures();
  }
  const made = await makeAgain();
  // Only the first two slides have a place for a painted picture, so the others stay empty in
  // every round.
  expect(made.map(Boolean)).toEqual([true, true, false, false]);
  expect(await makeAgain()).toEqual(made);
  // Two requests that failed and two that succeeded: the last round asked for nothing.
  expect(await asked("image", user.id)).toHaveLength(4);

  await sql`update ppt_projects set status = 'generating' where id = ${deck.id}`;
  const phase = { status_phase: "generating" };
  // The operator merges into the draft, so the deck's id in it is kept.
  await sql`update chat_tasks set draft_data = draft_data || ${sql.json(phase)} where id = ${deck.taskId}`;
  await sql`update chat_tasks set status = 'cancelled' where id = ${deck.taskId}`;
  await deck.start();
  // A cancelled round puts the deck back to "done" and not to "failed", since it was finished
  // before.
  expect(await deck.row()).toMatchObject({ status: "done" });

  // The server dies of making it again.
  await sql`update ppt_projects set status = 'generating' where id = ${deck.id}`;
  await sql`update chat_tasks set status = 'generating' where id = ${deck.taskId}`;
  // At three lost runners the work is given up. An unfinished deck would fail as "abandoned", but
  // this one keeps its earlier result and shows no error.
  await sql`update private.studio_work set lost_runners = 3 where task_id = ${deck.taskId}`;
  await deck.start();
  expect(await deck.row()).toMatchObject({ status: "done", error_message: null });
});

test("an unusable outline fails a deck, and work that kills its runners is given up", async () => {
  const user = await createUser();
  const unusable = await startDeck(user, "[fail]");
  await unusable.start();
  // No polling is needed, as the failure is already stored when the call returns.
  expect(await unusable.row()).toMatchObject({ status: "failed", error_message: "unusable_outline" });

  const deadly = await startDeck(user, "Tea", unusable);
  // The stale time makes the present runner count as lost too, which brings the two to three.
  await sql`
    update private.studio_work set lost_runners = 2, seen_at = now() - interval '1 hour'
    where task_id = ${deadly.taskId}`;
  await leaveAlone(deadly.taskId);
  expect(await deadly.row()).toMatchObject({ status: "failed", error_message: "abandoned" });
});

test("the real service's picture arrives in our own storage, drawn once more if it was cut off", async () => {
  const realFetch = fetch;
  const started: unknown[] = [];
  const png = await renderAsync('<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"/>');
  const drawn = new Blob([new Uint8Array(png.asPng())]);
  // The first drawing takes two files, one cut short by 20 bytes and the whole one. The second
  // takes the eight bytes of a PNG's signature and then an empty file.
  const sent = [drawn.slice(0, -20), drawn, drawn.slice(0, 8), new Blob()];
  vi.stubGlobal("fetch", async (address: string, request?: RequestInit) => {
    if (address === "https://files.example/p1.png") return new Response(sent.shift());
    if (!String(address).startsWith("https://api.replicate.com/v1/")) return realFetch(address, request);
    // A GET asks after a picture, and any other request to the service counts as an order.
    if (request?.method === "GET")
      return Response.json({ id: "p1", status: "succeeded", output: "https://files.example/p1.png" });
    started.push([address, JSON.parse(String(request?.body)).input]);
    return Response.json({ id: "p1", status: "starting" }, { status: 201 });
  });
  onTestFinished(() => void vi.unstubAllGlobals());

  const image = replicateImageAdapters({ REPLICATE_API_TOKEN: "token" })?.image;
  if (!image) throw new Error("The token chose no adapter.");
  const draw = () =>
    generateImage({ admin: serviceClient, port: () => image }, { prompt: "Fox", shape: "portrait" });
  // The size tells the whole picture from the cut one, so the first file cannot have been stored.
  expect((await (await fetch(await draw())).blob()).size).toBe(drawn.size);
  const order = [
    "https://api.replicate.com/v1/models/black-forest-labs/flux-1.1-pro/predictions",
    { prompt: "Fox", aspect_ratio: "2:3", output_format: "png" },
  ];
  // Checked before the second drawing, which adds orders of its own. The repeat must ask for
  // exactly the same as the first.
  expect(started).toEqual([order, order]);
  // Two unusable files in a row end the drawing with an error.
  await expect(draw()).rejects.toMatchObject({ code: "unreadable_result" });
});
