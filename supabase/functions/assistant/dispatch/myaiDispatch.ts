import { z } from "zod";
import { helpInCrisis } from "../../_shared/catalogues/crisis.ts";
import { publicFunction } from "../../_shared/serverFunction.ts";
import { understand } from "./understand.ts";
import { answerVideoTask } from "./video/answerVideoTask.ts";

const FALLBACK = { intent: "unknown.fallback" };

/** Tells what a text asks for. It changes nothing: the client acts on the result, under the user's own rights. */
export const myaiDispatch = publicFunction({
  name: "myai-dispatch",
  input: z.object({
    message: z.string().max(10_000),
    /** The chat, whose latest number "it" can mean. */
    sessionId: z.uuid().nullish(),
    /** The text's row in that chat. */
    messageId: z.uuid().optional(),
    /** Where the text was typed, which changes nothing about its meaning. */
    entryPoint: z
      .enum(["myai_chat_detail", "myai_chat_video_task", "avatar_chat", "desktop_composer"])
      .optional(),
    mode: z.literal("video_task").optional(),
    taskContext: z
      .object({ status_phase: z.string(), draft_data: z.record(z.string(), z.unknown()) })
      .partial()
      .optional(),
  }),
  rateLimit: { calls: 120, seconds: 60 },
  async handle({ sql, port, user, input: { message, sessionId, messageId, mode, taskContext } }) {
    // Whoever may want to die asks for nothing else: where they talk, they are given the hotlines.
    if (!user || (mode !== "video_task" && helpInCrisis(message))) return { ...FALLBACK, user_text: message };
    if (mode === "video_task")
      return answerVideoTask(message, taskContext?.status_phase, taskContext?.draft_data, () =>
        port("languageModel"),
      );

    const intent = await understand({ sql, port }, user.id, message, { chatId: sessionId, messageId });
    return { ...(intent ?? FALLBACK), dispatch_id: crypto.randomUUID(), user_text: message };
  },
});
