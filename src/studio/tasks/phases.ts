/*
 * Derives a task's phase from its status and draft, then sorts, numbers and labels it. The
 * predicates all go through phaseOf, so a completed status outranks what the draft still says.
 */
import { type Text, untranslated } from "@/core/language/text";
import { type ChatTask, draftText } from "./chatTask";

/**
 * Failed shares step 2 with planning, and paused shares step 3 with generating. A phase without an
 * entry, such as "assembling", gives undefined.
 */
export const VIDEO_PHASE_STEPS: Partial<Record<string, number>> = {
  discovering: 1,
  planning: 2,
  failed: 2,
  generating: 3,
  paused: 3,
  reviewing: 4,
  publishing: 5,
  done: 6,
};

const PHASE_LABELS = new Map<string, Text>([
  ["discovering", { en: "Exploring", zh: "了解需求" }],
  ["planning", { en: "Planning", zh: "计划中" }],
  ["generating", { en: "Generating", zh: "生成中" }],
  ["paused", { en: "Paused", zh: "已暂停" }],
  ["assembling", { en: "Assembling", zh: "打包中" }],
  ["reviewing", { en: "Your review", zh: "等你确认" }],
  ["publishing", { en: "Publishing", zh: "发布选项" }],
  ["done", { en: "Done 🎉", zh: "完成 🎉" }],
  ["failed", { en: "Failed", zh: "失败" }],
]);

export const phaseOf = (task: ChatTask) =>
  task.status === "completed" ? "done" : (draftText(task, "status_phase") ?? "discovering");

/** Something has been made, and stands in the chat. */
export const isWorkDone = (task: ChatTask) =>
  Boolean(task.result_url) || task.status === "review" || phaseOf(task) === "done";

/** Its user still says what it is to be. */
export const isBeingDrafted = (task: ChatTask) => ["discovering", "planning"].includes(phaseOf(task));

/**
 * Leaves out "paused", so updateTaskState sees a pause as the end of the making and calls
 * hurryTask.
 */
export const isBeingMade = (task: ChatTask) => ["generating", "assembling"].includes(phaseOf(task));

/**
 * A phase without a label falls back to its own name.
 */
export const phaseLabel = (phase: string): Text => PHASE_LABELS.get(phase) ?? untranslated(phase);
