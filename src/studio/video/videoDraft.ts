import * as z from "zod/mini";
import type { TaskPatch } from "../tasks/api";
import { type ChatTask, draftOf, type TaskDraft } from "../tasks/chatTask";
import { phaseOf, VIDEO_PHASE_STEPS } from "../tasks/phases";

const REVIEWED = ["reviewing", "publishing", "done"];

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
  earlier_sounds: z.catch(z.record(z.string(), z.object({ music_url: text, voiceover_url: text })), {}),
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

/** What was chosen for the clip under review. It stays in the chat, and can be published, once another takes its place. */
function soundsSoFar(task: ChatTask, next: string): TaskDraft {
  const { result_url, music_url, voiceover_url, earlier_sounds } = videoDraftOf(task);
  if (!result_url) return {};
  if (REVIEWED.includes(phaseOf(task)))
    return { earlier_sounds: { ...earlier_sounds, [result_url]: { music_url, voiceover_url } } };
  // What was said of a next version that is not made after all does not count for this one.
  return REVIEWED.includes(next) ? { ...earlier_sounds[result_url] } : {};
}

/** The same, moving the task on to a phase and its step. */
export const toPhase =
  (status_phase: string, fields: TaskDraft = {}) =>
  (latest: ChatTask): TaskPatch => ({
    ...withFields({ ...soundsSoFar(latest, status_phase), ...fields, status_phase })(latest),
    current_step: VIDEO_PHASE_STEPS[status_phase],
  });
