import * as z from "zod/mini";
import type { TaskPatch } from "../tasks/api";
import { type ChatTask, draftOf, type TaskDraft } from "../tasks/chatTask";
import { VIDEO_PHASE_STEPS } from "../tasks/phases";

const text = z.catch(z.string().check(z.trim()), "");

const videoDraftSchema = z.object({
  source: text,
  source_title: text,
  greeted: z.catch(z.boolean(), false),
  topic: text,
  prompt: text,
  purpose: text,
  language: text,
  quality_priority: z.catch(z.string(), "balanced"),
  aspect_ratio: z.catch(z.string().check(z.minLength(1)), "9:16"),
  duration: z.catch(z.number().check(z.positive()), 5),
  requested_duration: z.catch(z.optional(z.number()), undefined),
  user_materials: z.catch(z.array(z.object({ type: text, url: text })), []),
  result_url: text,
  /** When the clip was started, and the seconds that had passed before a pause. */
  generating_since: text,
  gen_progress_at: z.catch(z.number(), 0),
  voiceover_script: text,
  voiceover_url: text,
  music_url: text,
});

export type VideoDraft = z.infer<typeof videoDraftSchema>;

/** A video task's draft, with its defaults. A text that is absent is empty. */
export const videoDraftOf = (task: ChatTask): VideoDraft => videoDraftSchema.parse(draftOf(task));

export const titleOf = ({ topic, prompt, purpose }: VideoDraft) => topic || prompt || purpose;

/** Whether the next text can say what the task is about. A form shows what it holds; a video takes a text as more of it. */
export const isOpenToTopic = (task: ChatTask) => task.task_type !== "video" || !titleOf(videoDraftOf(task));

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
