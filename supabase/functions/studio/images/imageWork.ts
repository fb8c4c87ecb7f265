/*
 * Carries an image task from its project's row to a picture in the chat. The row's status links
 * the steps: one step paints and stores the address, and the next reads the row afresh, finds it
 * done and ends the generation with the message.
 */
import type { ImageRatio } from "../../_shared/ports/image.ts";
import { Refusal } from "../../_shared/Refusal.ts";
import type { Context } from "../../_shared/serverFunction.ts";
import { failProject, projectOf } from "../projects.ts";
import { endGeneration, postMade } from "../work/endGeneration.ts";
import type { StudioTask, Work } from "../work/studioTask.ts";
import { attachmentsOf, generateImage } from "./generatedImages.ts";
import { mentionOthers } from "./otherReferences.ts";
import { referenceStrength } from "./referenceStrength.ts";

const STYLES: Record<string, string> = {
  写实: "photorealistic",
  油画: "oil painting",
  卡通: "cartoon",
  二次元: "anime",
  国风: "traditional Chinese ink painting",
  摄影: "professional photography",
};

/** The service's model has learned English. Of other alphabets it reads nothing, and draws anything at all. */
const UNREADABLE = /(?!\p{Script=Latin})\p{L}/u;

/**
 * One letter outside the Latin script sends the whole text to translation. "café, 2 cups" passes
 * unchanged, since é is Latin and digits and commas are not letters.
 */
const readable = async ({ port }: Context, text: string) =>
  UNREADABLE.test(text) ? port("translation").translate({ text, from: "auto", to: "en" }) : text;

type Project = {
  id: string;
  prompt: string;
  aspect_ratio: ImageRatio;
  style: string | null;
  image_input_strength: string | null;
  status: string;
  image_url: string | null;
};

async function paint(context: Context, task: StudioTask, project: Project) {
  const { sql } = context;
  // If painting is cut off after this, the row stays at 'generating', and the next step paints
  // again.
  await sql`update image_projects set status = 'generating', progress_percent = 40 where id = ${project.id}`;
  const files = await attachmentsOf(context, task.id);
  const fileFor = (purpose: string) => files.find(({ role }) => role === purpose);
  // Where both roles are attached, the style reference is not used as a picture but is still
  // mentioned by name among the others.
  const reference = fileFor("reference") ?? fileFor("style_reference");
  const others = files.filter((file) => file !== reference).map(({ name }) => name);
  // Comparing entries matches only the listed keys; an unknown style adds nothing to the prompt.
  const style = Object.entries(STYLES).find(([key]) => key === project.style)?.[1];
  // Null must stay null: `Number(null)` is 0, which would keep `referenceStrength` from falling
  // back to its usual 0.6.
  const strength = project.image_input_strength === null ? null : Number(project.image_input_strength);
  const url = await generateImage(context, {
    prompt:
      (await readable(context, project.prompt + mentionOthers(others))) + (style ? `, ${style} style` : ""),
    shape: project.aspect_ratio,
    reference: reference && {
      url: reference.file_url,
      strength: referenceStrength({ prompt: project.prompt, strength, role: reference.role }),
    },
  });
  await sql`
    update image_projects set status = 'done', progress_percent = 100, image_url = ${url} where id = ${project.id}`;
}

const readProject = ({ sql }: Context, task: StudioTask) => projectOf<Project>(sql, "image_projects", task);

/** The picture stands in the chat under its project's id. */
const messageOf = ({ id, image_url, prompt, aspect_ratio, style }: Project, task: StudioTask) => ({
  id,
  content_type: "image" as const,
  content: image_url ?? "",
  media_url: image_url ?? "",
  metadata: { source: "image_task", task_id: task.id, project_id: id, prompt, aspect_ratio, style },
});

export const imageWork: Work = {
  async step(context, task) {
    const project = await readProject(context, task);
    if (!project || project.status === "failed") throw new Refusal("abandoned");
    if (project.status !== "done") {
      // True asks for another step, which ends the task; the `project` read above still lacks the
      // new address.
      await paint(context, task, project);
      return true;
    }
    await endGeneration(context, task, {
      phase: "reviewing",
      columns: { status: "review", current_step: 3, result_url: project.image_url },
      fields: { result_url: project.image_url },
      made: messageOf(project, task),
    });
    return false;
  },
  fail: failProject("image_projects", { en: "⚠️ The picture could not be made.", zh: "⚠️ 图片没有画成。" }),
  // A picture finished before the stop is still posted; an unfinished project is left as it is.
  async stop(context, task) {
    const project = await readProject(context, task);
    if (project?.status === "done") await postMade(context, task, messageOf(project, task));
  },
};
