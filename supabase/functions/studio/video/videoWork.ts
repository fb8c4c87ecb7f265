import { planClip } from "../../_shared/catalogues/routeVideoVendor.ts";
import { isImageMaterial } from "../../_shared/catalogues/videoVendors.ts";
import { isOwnPublicFile } from "../../_shared/files/publicFiles.ts";
import { Refusal } from "../../_shared/Refusal.ts";
import type { Context } from "../../_shared/serverFunction.ts";
import { endGeneration, postMade, reasonOf, videoMessage } from "../work/endGeneration.ts";
import type { StudioTask, Work } from "../work/studioTask.ts";
import { enhancePrompt } from "./enhancePrompt.ts";
import { fitClip } from "./fitClip.ts";
import {
  cancelPrediction,
  dropPrediction,
  findPrediction,
  followPrediction,
  type Prediction,
  startPrediction,
  takesTooLong,
} from "./predictions.ts";
import { texts } from "./texts.ts";
import { fallbackPrompt, readVideoBrief } from "./videoBrief.ts";

const keyOf = ({ id }: StudioTask) => `task:${id}`;

async function startClip(context: Context, task: StudioTask) {
  const brief = readVideoBrief(task.draft_data);
  const images = brief.user_materials.filter(isImageMaterial);
  const { vendor, seconds } = planClip({ ...brief, has_start_image: images.length > 0 });
  const enhanced = await enhancePrompt(context, task, brief);

  const clip = fitClip(vendor, {
    prompt: enhanced?.video_prompt ?? fallbackPrompt(brief),
    ratio: brief.aspect_ratio,
    seconds,
    startImage: images.map(({ url }) => URL.parse(url)).find((file) => file && isOwnPublicFile(file, context))
      ?.href,
  });
  const script = enhanced?.voiceover_script;
  const notes = {
    generating_since: new Date().toISOString(),
    ...(enhanced && { enhanced }),
    // A voice-over that is kept from the last clip keeps its words too.
    ...(script && !brief.voiceover_url && { voiceover_script: script }),
  };
  const { count } = await context.sql`
    update chat_tasks set draft_data = draft_data || ${context.sql.json(notes)}
    where id = ${task.id} and draft_data ->> 'status_phase' = 'generating'`;
  // The owner may have paused meanwhile, and the clip would be paid for.
  if (count > 0) await startPrediction(context, task.user_id, keyOf(task), clip);
}

const readClip = (context: Context, task: StudioTask) =>
  findPrediction(context, task.user_id, { key: keyOf(task) });

function messageOf(task: StudioTask, id: string, media_url: string) {
  const { topic, aspect_ratio } = readVideoBrief(task.draft_data);
  return videoMessage(topic, {
    id,
    media_url,
    metadata: { source: "video_task", task_id: task.id, aspect_ratio },
  });
}

function readyLine({ draft_data }: StudioTask) {
  if (draft_data.voiceover_url) return texts.readyWithVoice;
  return draft_data.voiceover_needed === true ? texts.readyForVoice : texts.ready;
}

const review = (context: Context, task: StudioTask, { id }: Prediction, url: string, from?: "paused") =>
  endGeneration(
    context,
    task,
    {
      phase: "reviewing",
      columns: { current_step: 4, result_url: url },
      fields: { result_url: url },
      made: messageOf(task, id, url),
      tells: readyLine(task),
    },
    from,
  );

async function step(context: Context, task: StudioTask): Promise<boolean> {
  const started = await readClip(context, task);
  if (!started) {
    await startClip(context, task);
    return false;
  }
  const prediction = await followPrediction(context, started);
  const { status, video_url, failure_code } = prediction;
  if (video_url) {
    await review(context, task, prediction, video_url);
  } else if (status !== "processing") {
    throw new Refusal(failure_code ?? "GENERATION_FAILED");
  } else if (takesTooLong(prediction)) {
    await cancelPrediction(context, prediction);
    throw new Refusal("timed_out");
  }
  return false;
}

/** A clip that is finished by now is not made a second time after a pause. */
async function stop(context: Context, task: StudioTask) {
  const started = await readClip(context, task);
  const clip = started && (await followPrediction(context, started));
  if (clip?.video_url) {
    await review(context, task, clip, clip.video_url, "paused");
    await postMade(context, task, messageOf(task, clip.id, clip.video_url));
  }
  await dropPrediction(context, task.user_id, keyOf(task));
}

function lineFor(code: string) {
  if (code === "INSUFFICIENT_CREDIT") return texts.noCredit;
  return code === "timed_out" ? texts.timedOut : texts.failed(reasonOf(code));
}

/** The clip of a task that was talked through in the chat: briefed, started, collected. */
export const videoWork: Work = {
  step,
  fail: (context, task, code) =>
    endGeneration(context, task, { phase: "failed", columns: { current_step: 2 }, tells: lineFor(code) }),
  stop,
};
