import * as z from "zod/mini";
import type { TaskPatch } from "../tasks/api";
import { type ChatTask, draftOf, type TaskDraft } from "../tasks/chatTask";
import { VIDEO_PHASE_STEPS } from "../tasks/phases";

const text = z.catch(z.string().check(z.trim()), "");
const textList = z.catch(z.array(z.string()), []);

const videoDraftSchema = z.object({
  source: text,
  source_title: text,
  greeted: z.catch(z.boolean(), false),
  topic: text,
  prompt: text,
  purpose: text,
  subject: text,
  subjects: textList,
  scene: text,
  creative_brief: text,
  music_type: text,
  style_keywords: textList,
  scene_keywords: textList,
  voiceover_needed: z.catch(z.boolean(), true),
  language: text,
  quality_priority: z.catch(z.string(), "balanced"),
  aspect_ratio: z.catch(z.string().check(z.minLength(1)), "9:16"),
  duration: z.catch(z.number().check(z.positive()), 5),
  user_materials: z.catch(z.array(z.object({ type: text, url: text, filename: text })), []),
  /** Counts the generations that have ended, so that every screen knows the running one by the same name. */
  generation: z.catch(z.number(), 0),
  prediction_id: text,
  result_url: text,
  gen_progress_at: z.catch(z.number(), 0),
  voiceover_script: text,
  voiceover_url: text,
  music_url: text,
});

export type VideoDraft = z.infer<typeof videoDraftSchema>;

/** A video task's draft, with its defaults. A text that is absent is empty. */
export const videoDraftOf = (task: ChatTask): VideoDraft => videoDraftSchema.parse(draftOf(task));

export const titleOf = ({ topic, prompt, purpose }: VideoDraft) => topic || prompt || purpose;

/** A write that merges fields into the latest draft. */
export const withFields =
  (fields: TaskDraft) =>
  (latest: ChatTask): TaskPatch => ({
    draft_data: { ...draftOf(latest), ...fields },
  });

/** The same, moving the task on to a phase and its step. */
export const toPhase =
  (status_phase: string, fields: TaskDraft = {}) =>
  (latest: ChatTask): TaskPatch => ({
    ...withFields({ ...fields, status_phase })(latest),
    current_step: VIDEO_PHASE_STEPS[status_phase],
  });
