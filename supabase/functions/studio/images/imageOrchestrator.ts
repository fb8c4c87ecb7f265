import { z } from "zod";
import type { ImageRatio } from "../../_shared/ports/image.ts";
import { type Context, userFunction } from "../../_shared/serverFunction.ts";
import { failProject, requireOwnProject } from "../projects.ts";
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

type Project = {
  id: string;
  task_id: string;
  prompt: string;
  aspect_ratio: ImageRatio;
  style: string | null;
  strength: number | null;
};

async function paint(context: Pick<Context, "sql" | "url" | "admin" | "port">, project: Project) {
  const { sql } = context;
  try {
    const files = await attachmentsOf(context, project.task_id);
    const reference = files.find(({ role }) => role === "reference");
    const others = files.filter((file) => file !== reference).map(({ name }) => name);
    const style = Object.entries(STYLES).find(([key]) => key === project.style)?.[1];
    const url = await generateImage(context, {
      prompt: project.prompt + mentionOthers(others) + (style ? `, ${style} style` : ""),
      shape: project.aspect_ratio,
      reference: reference && { url: reference.file_url, strength: referenceStrength(project) },
    });
    await sql`
      update image_projects set status = 'done', progress_percent = 100, image_url = ${url}
      where id = ${project.id} and status = 'generating'`;
  } catch (error) {
    await failProject(sql, "image_projects", project.id, error);
  }
}

/** The call that claims a planned project has it painted; any other changes nothing. */
export const imageOrchestrator = userFunction({
  name: "image-orchestrator",
  input: z.object({ project_id: z.uuid(), action: z.literal("advance") }),
  rateLimit: { calls: 120, seconds: 60 },
  async handle({ input, user, ...context }) {
    const { sql } = context;
    await requireOwnProject(sql, "image_projects", input.project_id, user.id);

    const [claimed] = await sql<Project[]>`
      update image_projects set status = 'generating', progress_percent = 40, started_at = now()
      where id = ${input.project_id} and status = 'planning'
      returning id, task_id, prompt, aspect_ratio, style, image_input_strength::float8 as strength`;
    if (claimed) context.afterReply(paint(context, claimed));
    return { ok: true };
  },
});
