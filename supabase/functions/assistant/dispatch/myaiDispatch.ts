import { z } from "zod";
import { helpInCrisis } from "../../_shared/catalogues/crisis.ts";
import { publicFunction } from "../../_shared/serverFunction.ts";
import { lastSchema, understand } from "./understand.ts";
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
    /** For a text that was typed in no chat: the result of the latest request there. */
    last: z.record(z.string(), z.unknown()).optional(),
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
  async handle({ sql, port, user, input }) {
    const { message, sessionId: chatId, messageId, mode, taskContext } = input;
    // Whoever may want to die asks for nothing else: where they talk, they are given the hotlines.
    if (!user || (mode !== "video_task" && helpInCrisis(message))) return { ...FALLBACK, user_text: message };
    if (mode === "video_task")
      return answerVideoTask(message, taskContext?.status_phase, taskContext?.draft_data, () =>
        port("languageModel"),
      );

    const last = lastSchema.safeParse(input.last).data;
    const intent = await understand({ sql, port }, user.id, message, { chatId, messageId, last });
    return { user_text: message, ...(intent ?? FALLBACK), dispatch_id: crypto.randomUUID() };
  },
});
