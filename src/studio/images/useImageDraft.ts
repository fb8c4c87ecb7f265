import { useState } from "react";
import * as z from "zod/mini";
import { type ChatTask, draftText } from "../tasks/chatTask";
import { ofTask, useDeviceDraft } from "../tasks/useDeviceDraft";

export const IMAGE_RATIOS = ["1:1", "16:9", "9:16", "4:3"] as const;
export const NO_STYLE = "不指定";

/** The Chinese name is also what a project stores. */
export const IMAGE_STYLE_PRESETS = [
  { zh: "写实", en: "Realistic" },
  { zh: "油画", en: "Oil Painting" },
  { zh: "卡通", en: "Cartoon" },
  { zh: "二次元", en: "Anime" },
  { zh: "国风", en: "Chinese Ink" },
  { zh: "摄影", en: "Photography" },
  { zh: NO_STYLE, en: "Default" },
];

const draftSchema = z.object({
  ...ofTask,
  prompt: z.catch(z.string(), ""),
  aspect_ratio: z.catch(z.enum(IMAGE_RATIOS), "1:1"),
  style_preset: z.catch(z.string(), "写实"),
});

const imageDraftKey = (userId: string) => `image_draft_${userId}`;

/** What the user has typed and chosen, kept on the device. The reference's strength lasts only as long as the panel. */
export function useImageDraft(task: ChatTask) {
  const [strength, setStrength] = useState(0.6);
  const said = {
    prompt: draftText(task, "topic"),
    aspect_ratio: IMAGE_RATIOS.find((ratio) => ratio === draftText(task, "aspect_ratio")),
  };
  return { ...useDeviceDraft(imageDraftKey(task.user_id), draftSchema, task, said), strength, setStrength };
}
