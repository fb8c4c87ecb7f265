import { useState } from "react";
import type * as z from "zod/mini";
import { deviceStore } from "@/platform/deviceStore";

/** A panel's form, kept on the device. The schema gives every field a default. */
export function useDeviceDraft<Draft extends object>(key: string, schema: z.ZodMiniType<Draft>) {
  const [draft, setDraft] = useState(() => deviceStore.getJson(key, schema) ?? schema.parse({}));

  function change(changed: Partial<Draft>) {
    const next = { ...draft, ...changed };
    setDraft(next);
    deviceStore.set(key, JSON.stringify(next));
  }
  return { ...draft, change };
}
