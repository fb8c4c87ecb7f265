import { z } from "zod";
import { clipText } from "../../_shared/clipText.ts";
import type { Context } from "../../_shared/serverFunction.ts";
import { askModel, modelText } from "../askModel.ts";
import type { StudioTask } from "../work/studioTask.ts";
import type { VideoBrief } from "./videoBrief.ts";

export const PROMPT_INSTRUCTION = `You write prompts for a text-to-video model. The user's message is JSON: the brief \
of a short clip, with the wish in its owner's own words, and the conversation that led to it. Answer with one JSON object:
- video_prompt: one paragraph that names every subject, the scene, the action, the light and the camera's movement. \
If user_materials holds a picture, its subject is the main focus.
- voiceover_script: what is spoken, in the brief's language and few enough words to be said calmly in its duration, which \
is in seconds, unless voiceover_needed is false
- missing_subjects: the subjects that you could not fit in`;

const HISTORY_ROWS = 10;

export type PromptBrief = {
  draft_data: VideoBrief;
  recent_history: { role: "assistant" | "user"; content: string }[];
};

const enhancement = z.object({
  video_prompt: modelText(2000),
  voiceover_script: modelText(600).optional().catch(undefined),
  missing_subjects: z.array(modelText(100)).catch([]),
});

/**
 * Only what the owner and My AI have said and kept: a friend's words, a mail notice or a card must not reach a video
 * that may be published.
 */
async function recentHistory(
  { sql }: Context,
  { chat_id, user_id }: StudioTask,
): Promise<PromptBrief["recent_history"]> {
  const rows = await sql<{ content_type: string; content: string }[]>`
    select content_type, content
    from chat_messages as message
      join chat_conversations as chat on chat.id = conversation_id and kind = 'my_ai' and created_by = ${user_id}
      join chat_members as member using (conversation_id)
    where conversation_id = ${chat_id} and member.user_id = ${user_id}
      and message.created_at > coalesce(greatest(last_clear_at, private.held_since(${user_id})), '-infinity')
      and content_type in ('text', 'ai') and content <> '' and deleted_at is null
      and not burn and not private.has_burn_mark(message) and metadata -> 'is_notice' is null
    order by message.created_at desc limit ${HISTORY_ROWS}`;
  return rows.toReversed().map(({ content_type, content }) => ({
    role: content_type === "ai" ? "assistant" : "user",
    content: clipText(content, 1000),
  }));
}

/** Null when the model gives nothing usable, which does not stop a generation. */
export async function enhancePrompt(context: Context, task: StudioTask, brief: VideoBrief) {
  const question: PromptBrief = { draft_data: brief, recent_history: await recentHistory(context, task) };
  try {
    return await askModel(context.port("languageModel"), {
      instruction: PROMPT_INSTRUCTION,
      brief: question,
      answer: enhancement,
    });
  } catch (error) {
    console.warn("[studio/video] the prompt was not enhanced:", error);
    return null;
  }
}
