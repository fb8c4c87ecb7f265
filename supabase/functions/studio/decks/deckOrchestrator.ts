import { z } from "zod";
import { slidesWithPicture } from "../../_shared/catalogues/deckLayouts/slidesWithPicture.ts";
import { type Context, userFunction } from "../../_shared/serverFunction.ts";
import { attachmentsOf, generateImage } from "../images/generatedImages.ts";
import { failProject, requireOwnProject } from "../projects.ts";
import { type PlannedSlide, planOutline } from "./outline.ts";
import { readSources } from "./sourceText.ts";

const PICTURES_AT_ONCE = 5;
const PLANNED_PERCENT = 20;
const PICTURED_PERCENT = 90;

type Project = {
  id: string;
  task_id: string;
  template_key: string;
  topic: string;
  audience: string | null;
  slide_count: number;
};
type Slide = PlannedSlide & { slide_index: number };

/** A slide gets a picture if its layout shows one: the user's own first. One whose picture fails goes without. */
async function illustrate(
  context: Context,
  { id, template_key }: Project,
  slides: Slide[],
  ownPictures: string[],
) {
  const { sql } = context;
  const pictured = slidesWithPicture(template_key, slides);
  const waiting = slides.values();
  let finished = 0;

  async function pictureFor(slide: Slide) {
    const place = pictured.indexOf(slide);
    if (place < 0) return null;
    const request = { prompt: `${slide.image_prompt || slide.title}, no text`, shape: "16:9" } as const;
    return ownPictures[place] ?? (await generateImage(context, request).catch(() => null));
  }

  async function work() {
    for (const planned of waiting) {
      const slide = sql`project_id = ${id} and slide_index = ${planned.slide_index}`;
      await sql`update ppt_slides set status = 'generating' where ${slide}`;
      const url = await pictureFor(planned);
      await sql`update ppt_slides set status = 'succeeded', image_url = ${url} where ${slide}`;

      const percent =
        PLANNED_PERCENT + Math.round(((PICTURED_PERCENT - PLANNED_PERCENT) * ++finished) / slides.length);
      await sql`update ppt_projects set progress_percent = greatest(progress_percent, ${percent}) where id = ${id} and status = 'generating'`;
    }
  }
  await Promise.all(Array.from({ length: PICTURES_AT_ONCE }, work));
}

async function generateDeck(context: Context, project: Project) {
  const { sql } = context;
  const { id, task_id, template_key, ...brief } = project;
  const attachments = await attachmentsOf(context, task_id);
  const picturesAs = (role: string) =>
    attachments
      .filter((file) => file.role === role && file.file_type === "image")
      .map(({ file_url }) => file_url);
  const slides = await planOutline(context.port("languageModel"), {
    ...brief,
    sources: await readSources(context, attachments),
  });

  // The owner may have given up meanwhile.
  const goesOn = await sql`
    update ppt_projects
    set status = 'generating', progress_percent = ${PLANNED_PERCENT}, brand = ${sql.json({ logo_url: picturesAs("logo")[0] ?? null })}
    where id = ${id} and status = 'planning' returning id`;
  if (goesOn.length === 0) return;

  const rows = slides.map((slide, index) => ({ ...slide, slide_index: index + 1 }));
  await sql`
    insert into ppt_slides (project_id, slide_index, slide_type, title, bullet_points, narrative, speaker_notes, layout_hint, metadata)
    select ${id}, slide_index, slide_type, title, bullet_points, narrative, speaker_notes, layout_hint, metadata
    from jsonb_populate_recordset(null::ppt_slides, ${sql.json(rows)})`;
  await illustrate(context, project, rows, picturesAs("product_image"));
  await sql`update ppt_projects set status = 'assembling' where id = ${id} and status = 'generating'`;
}

/** Answers at once, and then carries the project up to "assembling", from where the owner's device goes on. */
export const deckOrchestrator = userFunction({
  name: "ppt-orchestrator",
  input: z.object({ project_id: z.uuid(), action: z.literal("start") }),
  rateLimit: { calls: 30, seconds: 3600 },
  async handle({ input, user, ...context }) {
    const { sql } = context;
    await requireOwnProject(sql, "ppt_projects", input.project_id, user.id);

    const [claimed] = await sql<Project[]>`
      update ppt_projects set started_at = now(), progress_percent = 5
      where id = ${input.project_id} and status = 'planning' and started_at is null
      returning id, task_id, template_key, topic, audience, target_slide_count as slide_count`;
    const fail = (error: unknown) => failProject(sql, "ppt_projects", input.project_id, error);
    if (claimed) context.afterReply(generateDeck(context, claimed).catch(fail));
    return { ok: true };
  },
});
