/*
 * Runs the creator's side of the shop against the local backend: opening the shop, listing the
 * works on offer, storing one and putting it up for sale. The works are seeded as chat messages,
 * tasks and slide decks, and listWorks gathers them from there. A work from that list carries a
 * source, which storeWork takes, and what storeWork returns goes on to listWork.
 */
import "./device.ts";
import { expect, test } from "vitest";
import { listWork, storeWork } from "@/mall/listing/api";
import { ensureCreatorMerchant } from "@/mall/shop/api";
import { listWorks } from "@/mall/works/api";
import { sql } from "../../../local-backend/testing/backend.ts";
import { addMessage } from "../../../local-backend/testing/features/chats.ts";
import { storeClip, storePicture, storeSound } from "../../../local-backend/testing/features/publishing.ts";
import { createTask, download } from "../../../local-backend/testing/features/video.ts";
import { inspectVideo } from "../../../local-backend/testing/media.ts";
import { signIn } from "./signIn.ts";

test("screens that race to open a creator's shop all get the same one", async () => {
  const user = await signIn();

  // The three calls start before any has finished, so each may find no shop yet. They must still
  // agree on one.
  const [first, ...others] = await Promise.all([1, 2, 3].map(() => ensureCreatorMerchant(user.id)));
  expect(first?.business_name).toBe(user.zumiNumber);
  expect(others).toEqual([first, first]);
});

test("a creator may offer whatever My AI made, and each work once", async () => {
  const user = await signIn();
  const { taskId, chatId } = await createTask(user, "ppt");
  const [picture, clip, slide] = await Promise.all([
    storePicture(user),
    storePicture(user),
    storePicture(user),
  ]);
  const madeBy = (source: string, media_url?: string) => ({ media_url, metadata: { source } });
  const made = await addMessage(chatId, user, "", {
    content_type: "image",
    ...madeBy("image_task", picture),
  });
  await addMessage(chatId, user, "🎬 Harbour", { content_type: "video", ...madeBy("video_task", clip) });
  // Sent on to somebody.
  await addMessage(chatId, user, "", { content_type: "image", ...madeBy("image_task", picture) });
  // The uploaded picture must not turn up among the works, because its source is not a task.
  await addMessage(chatId, user, "", { content_type: "image", ...madeBy("upload", slide) });
  // Two slides with different image addresses belong to one deck, which is offered once, as Tea.
  await sql`
    with deck as (
      insert into ppt_projects (user_id, task_id, topic, target_slide_count, template_key, status)
      values (${user.id}, ${taskId}, 'Tea', 3, 'creative', 'done') returning id
    )
    insert into ppt_slides (project_id, slide_index, slide_type, title, image_url)
    select id, index, 'content', 'Slide', ${slide} || '?' || index from deck, generate_series(1, 2) as index`;
  // No picture could be made for this one.
  await sql`
    insert into ppt_projects (user_id, task_id, topic, target_slide_count, template_key, status, final_pptx_url)
    values (${user.id}, ${taskId}, 'Plain', 3, 'creative', 'done', ${slide})`;

  const offered = async () =>
    (await listWorks(user.id)).map(({ source }) => [source.asset_type, source.default_title]);
  // The latest work comes first. The picture stays last although it was sent again after the clip,
  // so the repeat neither adds an entry nor moves the first one.
  expect(await offered()).toEqual([
    ["ppt", "Plain"],
    ["ppt", "Tea"],
    ["video", "Harbour"],
    ["image", undefined],
  ]);

  const works = await listWorks(user.id);
  const sourceOf = (wanted?: string) =>
    works.find(({ id }) => id === wanted)?.source ?? { asset_type: "image", cover_url: null };
  // Both sources come from the list read before anything was stored. A stored work takes its new
  // title and moves to the front without leaving a second entry behind, so the list still has
  // four.
  await storeWork(user.id, sourceOf(works[0]?.id), "Plain slides");
  await storeWork(user.id, sourceOf(made), "A fox");
  expect(await offered()).toEqual([
    ["image", "A fox"],
    ["ppt", "Plain slides"],
    ["ppt", "Tea"],
    ["video", "Harbour"],
  ]);
});

test("a clip is sold with the music that its maker chose for it", async () => {
  const user = await signIn();
  const [result_url, music_url] = await Promise.all([storeClip(user), storeSound(user)]);
  const { taskId, chatId } = await createTask(user, "video", { result_url, music_url });
  await addMessage(chatId, user, "🎬 Harbour", {
    content_type: "video",
    media_url: result_url,
    metadata: { source: "video_task", task_id: taskId },
  });

  const [work] = await listWorks(user.id);
  if (!work) throw new Error("The clip is not offered");
  const details = { title: "Harbour", description: null, price_quon: 10 };
  // storeWork is awaited as an argument, so the work is stored before the product is created from
  // it.
  const id = await listWork(user.id, await storeWork(user.id, work.source, "Harbour"), work.source, details);
  const [file] = await sql`select file_url from mall_product_files where product_id = ${id}`;
  const { loudness } = await inspectVideo(await download(file?.file_url));
  // The loudest reading decides, so quiet stretches in the clip do no harm. A file without the
  // music would have to be loud by itself to pass.
  expect(Math.max(...loudness)).toBeGreaterThan(-60);
});
