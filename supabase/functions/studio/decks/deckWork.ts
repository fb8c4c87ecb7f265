import {
  slidesWithoutPicture,
  slidesWithPicture,
} from "../../_shared/catalogues/deckLayouts/slidesWithPicture.ts";
import { Refusal } from "../../_shared/Refusal.ts";
import type { Context } from "../../_shared/serverFunction.ts";
import { type Attachment, attachmentsOf, generateImage } from "../images/generatedImages.ts";
import { failProject, projectOf } from "../projects.ts";
import { endGeneration } from "../work/endGeneration.ts";
import { type StudioTask, type Work, wishOf } from "../work/studioTask.ts";
import { type PlannedSlide, planOutline } from "./outline.ts";
import { readSources } from "./sourceText.ts";

const PICTURES_AT_ONCE = 5;
const PLANNED_PERCENT = 20;
const PICTURED_PERCENT = 90;

type Project = {
  id: string;
  status: string;
  template_key: string;
  topic: string;
  audience: string | null;
  target_slide_count: number;
  final_pptx_url: string | null;
  metadata: LeftOut;
};
/** The documents in which nothing could be read, and those that were not read to their end. */
type LeftOut = { unread?: string[]; cut?: string[] };
/** A row of `ppt_slides`. */
type Slide = PlannedSlide & { slide_index: number; status: string };

const picturesAs = (role: string, attachments: Attachment[]) =>
  attachments
    .filter((file) => file.role === role && file.file_type === "image")
    .map(({ file_url }) => file_url);

async function plan(context: Context, task: StudioTask, project: Project) {
  const { sql } = context;
  const { id, topic, audience, target_slide_count: slide_count } = project;
  await sql`update ppt_projects set progress_percent = 5 where id = ${id}`;
  const attachments = await attachmentsOf(context, task.id);
  const { sources, ...leftOut } = await readSources(context, attachments);
  const brief = { topic, wish: wishOf(task.draft_data, topic), audience, slide_count, sources };
  const slides = await planOutline(context.port("languageModel"), brief);

  const brand = { logo_url: picturesAs("logo", attachments)[0] ?? null };
  const rows = slides.map((slide, index) => ({ ...slide, slide_index: index + 1 }));
  await sql`
    with planned as (
      insert into ppt_slides (project_id, slide_index, slide_type, title, bullet_points, narrative, speaker_notes, layout_hint, image_prompt, metadata)
      select ${id}, slide_index, slide_type, title, bullet_points, narrative, speaker_notes, layout_hint, image_prompt, metadata
      from jsonb_populate_recordset(null::ppt_slides, ${sql.json(rows)})
    )
    update ppt_projects set status = 'generating', progress_percent = ${PLANNED_PERCENT}, brand = ${sql.json(brand)},
      metadata = metadata || ${sql.json(leftOut)}
    where id = ${id}`;
}

const slidesOf = (sql: Context["sql"], { id }: Project) =>
  sql<Slide[]>`select * from ppt_slides where project_id = ${id} order by slide_index`;

/**
 * A slide gets a picture if its layout shows one: the user's own first. One whose picture fails goes without, and has
 * succeeded all the same, or it would be tried for ever.
 */
async function illustrate(context: Context, task: StudioTask, project: Project) {
  const { sql } = context;
  const { id, template_key } = project;
  const slides = await slidesOf(sql, project);
  const pictured = slidesWithPicture(template_key, slides);
  const ownPictures = picturesAs("product_image", await attachmentsOf(context, task.id));
  const waiting = slides.filter(({ status }) => status !== "succeeded");

  async function pictureFor(slide: Slide) {
    const place = pictured.indexOf(slide);
    if (place < 0) return null;
    const request = { prompt: `${slide.image_prompt || slide.title}, no text`, shape: "16:9" } as const;
    return ownPictures[place] ?? (await generateImage(context, request).catch(() => null));
  }

  const next = waiting.slice(0, PICTURES_AT_ONCE);
  await Promise.all(
    next.map(async (slide) => {
      const row = sql`project_id = ${id} and slide_index = ${slide.slide_index}`;
      await sql`update ppt_slides set status = 'generating' where ${row}`;
      const url = await pictureFor(slide);
      await sql`update ppt_slides set status = 'succeeded', image_url = ${url} where ${row}`;
    }),
  );
  const left = (waiting.length - next.length) / slides.length;
  const percent = Math.round(PICTURED_PERCENT - (PICTURED_PERCENT - PLANNED_PERCENT) * left);
  await sql`
    update ppt_projects set progress_percent = ${percent}, status = ${left > 0 ? "generating" : "assembling"}
    where id = ${id}`;
}

/** For a finished deck whose owner has it made again: the pictures that it lacks are tried once more. */
async function fetchMissingPictures({ sql }: Context, project: Project) {
  const missing = slidesWithoutPicture(project.template_key, await slidesOf(sql, project));
  await sql`
    with waiting as (
      update ppt_slides set status = 'pending'
      where project_id = ${project.id} and slide_index = any(${missing.map(({ slide_index }) => slide_index)})
    )
    update ppt_projects set status = 'generating', progress_percent = ${PLANNED_PERCENT} where id = ${project.id}`;
}

/** How many pictures of their own the user has given, and for how many the template has a place. */
async function countPictures(context: Context, task: StudioTask, project: Project) {
  const own = picturesAs("product_image", await attachmentsOf(context, task.id)).length;
  const places = slidesWithPicture(project.template_key, await slidesOf(context.sql, project)).length;
  return { own, places };
}

/** What the slides lack without showing it: those in which nothing comes from a document look as if it did. */
function warnOf({ unread = [], cut = [] }: LeftOut, { own, places }: { own: number; places: number }) {
  const inEnglish = (names: string[]) => names.map((name) => `"${name}"`).join(", ");
  const inChinese = (names: string[]) => names.map((name) => `「${name}」`).join("、");
  const warnIf = (isSo: boolean, text: string) => (isSo ? `\n\n⚠️ ${text}` : "");
  return {
    en:
      warnIf(
        unread.length > 0,
        `They hold nothing from ${inEnglish(unread)}, where no text could be read. A scan or a locked file has none. Try a Word file, or a PDF whose text can be selected.`,
      ) +
      warnIf(
        cut.length > 0,
        `There was too much to read: I did not get to the end of ${inEnglish(cut)}. Shorter or fewer documents are read in full.`,
      ) +
      warnIf(
        own > places,
        `They have room for only ${places} of your ${own} pictures. Most fit into many slides in the template "Editorial".`,
      ),
    zh:
      warnIf(
        unread.length > 0,
        `里面没有${inChinese(unread)}的内容，因为读不出文字。扫描件和加密文件都读不出来，请换成 Word 文件，或者文字可以选中的 PDF。`,
      ) +
      warnIf(cut.length > 0, `内容太多，没能读完${inChinese(cut)}。文档短一些或少一些，就能全部读完。`) +
      warnIf(own > places, `你的 ${own} 张图片只放得下 ${places} 张。页数多、用「杂志风」模板时放得最多。`),
  };
}

const texts = {
  failed: { en: "⚠️ The slides could not be made.", zh: "⚠️ 幻灯片没有做成。" },
  notMadeAgain: {
    en: "⚠️ The missing pictures could not be added. Your slides are as they were.",
    zh: "⚠️ 缺少的图片没能补上，幻灯片保持原样。",
  },
};

/** Carries a deck up to "assembling", from where whichever of the owner's devices opens the chat goes on. */
export const deckWork: Work = {
  async step(context, task) {
    const project = await projectOf<Project>(context.sql, "ppt_projects", task);
    if (!project || project.status === "failed") throw new Refusal("abandoned");
    if (project.status === "planning") await plan(context, task, project);
    else if (project.status === "generating") await illustrate(context, task, project);
    else if (project.status === "done") await fetchMissingPictures(context, project);
    else {
      const warning = warnOf(project.metadata, await countPictures(context, task, project));
      await endGeneration(context, task, {
        phase: "assembling",
        // The new file of a finished deck takes the place of the first, which stands further up.
        tells: project.final_pptx_url
          ? undefined
          : {
              en: `📊 The slides on "${project.topic}" are ready. Their file appears here as soon as this chat is open.${warning.en}`,
              zh: `📊 「${project.topic}」的幻灯片准备好了，打开这个聊天后，文件就会出现在这里。${warning.zh}`,
            },
      });
      return false;
    }
    return true;
  },
  /** A finished deck that is not made again after all, or could not be, is as it was. */
  stop: ({ sql }, task) => sql`
    update ppt_projects set status = 'done', progress_percent = 100, error_message = null
    where task_id = ${task.id} and status in ('generating', 'failed') and final_pptx_url is not null`,
  async fail(context, task, code) {
    const project = await projectOf<Project>(context.sql, "ppt_projects", task);
    const tells = project?.final_pptx_url ? texts.notMadeAgain : texts.failed;
    await failProject("ppt_projects", tells)(context, task, code);
  },
};
