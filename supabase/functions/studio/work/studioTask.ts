import { z } from "zod";
import { clipText } from "../../_shared/clipText.ts";
import type { Context } from "../../_shared/serverFunction.ts";

export type StudioTask = {
  id: string;
  user_id: string;
  chat_id: string;
  task_type: "video" | "microfilm" | "image" | "ppt";
  draft_data: Record<string, unknown>;
};

const wishSchema = z.object({
  topic: z.string(),
  words: z.string().transform((words) => clipText(words, 500)),
});

/** The words in which the work was asked for, as long as its owner has not given it another topic since. */
export function wishOf({ wish }: StudioTask["draft_data"], topic: string): string | undefined {
  const { data } = wishSchema.safeParse(wish);
  return data?.topic === topic ? data.words : undefined;
}

/** How the server makes what one kind of task asks for. */
export type Work = {
  /** Takes one step, which is safe to repeat. True when another can follow at once. */
  step(context: Context, task: StudioTask): Promise<boolean>;
  /** Ends the generation after a step that failed. */
  fail(context: Context, task: StudioTask, code: string): Promise<unknown>;
  /**
   * Gives up what is still under way at a service. What had been finished by then is paid for, so its owner gets it
   * all the same.
   */
  stop?(context: Context, task: StudioTask): Promise<unknown>;
};
