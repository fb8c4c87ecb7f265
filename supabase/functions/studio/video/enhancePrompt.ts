import { z } from "zod";
import { clipText } from "../../_shared/clipText.ts";
import { userFunction } from "../../_shared/serverFunction.ts";
import { askModel, modelText } from "../askModel.ts";

export const PROMPT_INSTRUCTION = `You write prompts for a text-to-video model. The user's message is JSON: the brief \
of a short clip and the conversation that led to it. Answer with one JSON object:
- video_prompt: one paragraph that names every subject, the scene, the action, the light and the camera's movement. \
If user_materials holds a picture, its subject is the main focus.
- voiceover_script: one or two spoken sentences in the brief's language, unless voiceover_needed is false
- missing_subjects: the subjects that you could not fit in`;

const turn = z.object({
  role: z.enum(["assistant", "user"]),
  content: z.string().transform((text) => clipText(text, 1000)),
});
const promptBrief = z.object({
  draft_data: z.record(z.string(), z.json()),
  recent_history: z.array(turn).max(10).default([]),
});
export type PromptBrief = z.infer<typeof promptBrief>;

export const enhancePrompt = userFunction({
  name: "enhance-video-prompt",
  input: promptBrief,
  rateLimit: { calls: 60, seconds: 3600 },
  handle: ({ input, port }) =>
    askModel(port("languageModel"), {
      instruction: PROMPT_INSTRUCTION,
      brief: input,
      answer: z.object({
        video_prompt: modelText(2000),
        voiceover_script: modelText(600).optional().catch(undefined),
        missing_subjects: z.array(modelText(100)).catch([]),
      }),
    }),
});
