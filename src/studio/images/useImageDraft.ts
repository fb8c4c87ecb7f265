import { useState } from "react";
import * as z from "zod/mini";
import { type ChatTask, draftText } from "../tasks/chatTask";
import { ofTask, useDeviceDraft } from "../tasks/useDeviceDraft";
import { wishedStyle } from "./wishedStyle";

export const IMAGE_RATIOS = ["1:1", "16:9", "9:16", "4:3"] as const;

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
  const topic = draftText(task, "topic");
  const said = {
    prompt: topic,
    style_preset: wishedStyle(topic ?? ""),
    aspect_ratio: IMAGE_RATIOS.find((ratio) => ratio === draftText(task, "aspect_ratio")),
  };
  return { ...useDeviceDraft(imageDraftKey(task.user_id), draftSchema, task, said), strength, setStrength };
}
