import { useState } from "react";
import * as z from "zod/mini";
import { deviceStore } from "@/platform/deviceStore";
import type { ChatTask } from "./chatTask";

/** The task in whose form the rest was typed. */
export const ofTask = { task_id: z.catch(z.string(), "") };

/**
 * A panel's form, kept on the device. The schema gives every field a default. What the wish for this task has `said`
 * takes the place of what was typed for an earlier one, and never of what is typed for this one.
 */
export function useDeviceDraft<Draft extends { task_id: string }>(
  key: string,
  schema: z.ZodMiniType<Draft>,
  { id: task_id }: ChatTask,
  said: { [Field in keyof Draft]?: Draft[Field] | null },
) {
  const [kept, setKept] = useState(() => deviceStore.getJson(key, schema) ?? schema.parse({}));
  const news = Object.fromEntries(Object.entries(said).filter(([, value]) => value != null));
  const draft = kept.task_id === task_id ? kept : { ...kept, ...news };

  function change(changed: Partial<Draft>) {
    const next = { ...draft, ...changed, task_id };
    setKept(next);
    deviceStore.set(key, JSON.stringify(next));
  }
  return { ...draft, change };
}
