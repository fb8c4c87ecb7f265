import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { failureCode } from "@/core/backend/failureCode";
import { langCodeOf, pickText, readsChinese, type Text } from "@/core/language/text";
import { sha256Hex } from "@/platform/text/hex";
import { isImageMaterial } from "../../../supabase/functions/_shared/catalogues/videoVendors";
import { cancelPrediction, type PredictionName, startPrediction } from "../predictions/api";
import { awaitClip, type ClipOutcome } from "../predictions/awaitClip";
import { readTask, sayInChat } from "../tasks/api";
import type { ChatTask, TaskDraft } from "../tasks/chatTask";
import { panelTexts, studioRefusals } from "../tasks/panelTexts";
import { phaseOf } from "../tasks/phases";
import type { TaskOperations } from "../tasks/taskMode";
import { enhancePrompt } from "./api";
import { fallbackPrompt } from "./fallbackPrompt";
import { routeVideoVendor } from "./routeVideoVendor";
import { texts } from "./texts";
import { toPhase, videoDraftOf, withFields } from "./videoDraft";

const MOST_POLL_ERRORS = 5;

type Update = TaskOperations["updateTaskState"];

/** The name of the generation that a task is in, the same on every screen; null in any other phase. */
export const generationKey = (task: ChatTask) =>
  phaseOf(task) === "generating" ? `${task.id}::${videoDraftOf(task).generation}` : null;

function failureLine(error: unknown, line: (reason: string) => Text): Text {
  return failureCode(error) === "INSUFFICIENT_CREDIT"
    ? texts.noCredit
    : line(explainFailure(error, studioRefusals));
}

function lineOf(outcome: Exclude<ClipOutcome, { status: "ready" }>): Text {
  if (outcome.status === "timedOut") return texts.timedOut;
  if (outcome.error.code === "NOT_FOUND") return texts.noPrediction;
  return failureLine(outcome.error, outcome.status === "failed" ? texts.generationFailed : texts.pollFailed);
}

/**
 * One generation of a video task. Every open screen runs it: the server makes one prediction under its key,
 * and each of its chat lines has an id that follows from that key.
 */
export function createGeneration(task: ChatTask, key: string, update: Update) {
  const draft = videoDraftOf(task);

  /** Writes nothing once this generation is over. */
  const write = (patch: ReturnType<typeof withFields>) =>
    update((latest) => (generationKey(latest) === key ? patch(latest) : null), task.id);

  const endIn = (phase: string, fields: TaskDraft) =>
    toPhase(phase, { ...fields, generation: draft.generation + 1 });

  async function conclude(name: string, line: string, patch: ReturnType<typeof withFields>) {
    // A screen that has slept may not have heard yet that another has gone on.
    const { data: stored } = await readTask(task.id);
    if (stored && generationKey(stored) !== key) return;
    const id = (await sha256Hex(`${key}:${name}`)).replace(
      /^(.{8})(.{4})(.{4})(.{4})(.{12}).*/,
      "$1-$2-$3-$4-$5",
    );
    await sayInChat(task, line, id);
    await write(patch);
  }

  const fail = (line: Text) =>
    conclude("failed", `⚠️ ${pickText(line)}`, endIn("planning", { prediction_id: null }));

  const finish = (result_url: string) =>
    conclude("ready", pickText(texts.ready), (latest) => ({
      ...endIn("reviewing", { result_url })(latest),
      result_url,
    }));

  async function start(signal: AbortSignal) {
    const chinese = readsChinese();
    const language = draft.language || langCodeOf(chinese);
    const { aspect_ratio, user_materials } = draft;
    const route = routeVideoVendor({
      ...draft,
      language,
      has_start_image: user_materials.some(isImageMaterial),
    });
    if (route.user_warning) toast.warning(route.user_warning, { id: key });

    const enhanced = await enhancePrompt(task.chat_id, draft, language);
    if (signal.aborted) return;
    const { predictionId, started } = await startPrediction({
      key,
      prompt: enhanced?.video_prompt ?? fallbackPrompt(draft, chinese),
      aspect_ratio,
      duration: route.effective_duration,
      vendor: route.primary,
      user_materials,
    });
    if (started && predictionId) {
      const script = enhanced?.voiceover_script;
      // A voice-over that is kept from the last clip keeps its words too.
      const narration = script && !draft.voiceover_url ? { voiceover_script: script } : null;
      await write(withFields({ prediction_id: predictionId, ...(enhanced && { enhanced }), ...narration }));
    }
    return predictionId;
  }

  /** Takes the generation to its end, or as far as it has got when the signal is aborted. */
  async function run(signal: AbortSignal) {
    let prediction: PredictionName = { key };
    try {
      const predictionId = draft.prediction_id || (await start(signal));
      if (predictionId) prediction = { predictionId };
    } catch (error) {
      if (signal.aborted) return;
      // An order whose answer is lost may have arrived, and is paid for then.
      if (failureCode(error) !== "NETWORK_ERROR") return fail(failureLine(error, panelTexts.startFailed));
    }

    const outcome = await awaitClip(prediction, { signal, mostErrors: MOST_POLL_ERRORS });
    if (outcome) await (outcome.status === "ready" ? finish(outcome.videoUrl) : fail(lineOf(outcome)));
  }

  /** The service cannot pause, so the prediction is given up and only the progress is kept. */
  async function pause(gen_progress_at: number) {
    const paused_at = new Date().toISOString();
    if (await write(endIn("paused", { gen_progress_at, paused_at, prediction_id: null })))
      await cancelPrediction({ key });
  }

  return { run, pause };
}
