/*
 * Reads a loosely filled draft into a brief with defaults, and can build a plain prompt from that
 * brief without a model.
 */
import { z } from "zod";
import { isImageMaterial } from "../../_shared/catalogues/videoVendors.ts";
import { type StudioTask, wishOf } from "../work/studioTask.ts";

const text = z.string().trim().catch("");
/**
 * One entry that is not a string empties the whole list.
 */
const textList = z.array(z.string()).catch([]);

/** What a video task's draft says of the clip. The conversation fills it in, and its owner may write anything. */
const briefSchema = z.object({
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
  voiceover_needed: z.boolean().catch(true),
  language: text,
  quality_priority: z.string().catch("balanced"),
  aspect_ratio: z.string().min(1).catch("9:16"),
  duration: z.number().positive().catch(5),
  user_materials: z.array(z.object({ type: text, url: text, filename: text })).catch([]),
  voiceover_url: text,
});

export type VideoBrief = z.infer<typeof briefSchema> & { wish?: string };

export function readVideoBrief(draft: StudioTask["draft_data"]): VideoBrief {
  // Each field has its own fallback, so a bad value costs only that field.
  const { subject, topic, prompt, purpose, ...brief } = briefSchema.parse(draft);
  // A filled list wins over the single subject, and an empty subject gives an empty list, not one
  // blank entry.
  const subjects = brief.subjects.length > 0 ? brief.subjects : [subject].filter(Boolean);
  // With no topic and the prompt "cats at sea", the brief's topic becomes "cats at sea", which the
  // fallback prompt then uses.
  const title = topic || prompt || purpose;
  return { ...brief, subject, subjects, prompt, purpose, topic: title, wish: wishOf(draft, title) };
}

/** The prompt for when the enhancer gives none. */
export function fallbackPrompt({
  subject,
  scene,
  topic,
  creative_brief,
  user_materials,
  language,
}: VideoBrief) {
  const images = user_materials.filter(isImageMaterial).length;
  const sentences = [
    [subject, scene].filter(Boolean).join(", "),
    topic || (language === "zh" ? "一段简短有趣的短视频" : "A short engaging promo video"),
    creative_brief && `Style/mood: ${creative_brief}`,
    images > 0 &&
      "Feature the subject from the provided reference image as the main focus, with smooth cinematic camera motion.",
  ];
  const sameSubject = images > 1 ? ", maintaining the same person/subject across all reference frames" : "";
  // Empty parts are dropped before joining. The suffix needs two images, so it always continues
  // the reference image sentence, which is then the last.
  return sentences.filter(Boolean).join(". ") + sameSubject;
}
