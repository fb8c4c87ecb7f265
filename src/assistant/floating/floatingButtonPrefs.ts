import { useMemo, useSyncExternalStore } from "react";
import * as z from "zod/mini";
import { deviceKeyChanges } from "@/platform/deviceKeyChanges";
import { deviceStore } from "@/platform/deviceStore";

const KEY = "floating_btns_prefs_v1";
const changes = deviceKeyChanges(KEY, "floating_btns_prefs_changed");

const shown = z.catch(z.boolean(), true);
const schema = z.object({ showMyAI: shown, showAICall: shown });

type FloatingButtonPrefs = z.infer<typeof schema>;

const readPrefs = () => deviceStore.getJson(KEY, schema) ?? { showMyAI: true, showAICall: true };

export function setFloatingButtonPrefs(change: Partial<FloatingButtonPrefs>): void {
  deviceStore.setJson(KEY, { ...readPrefs(), ...change });
  changes.announce();
}

export function useFloatingButtonPrefs(): FloatingButtonPrefs {
  const showMyAI = useSyncExternalStore(changes.subscribe, () => readPrefs().showMyAI);
  const showAICall = useSyncExternalStore(changes.subscribe, () => readPrefs().showAICall);
  return useMemo(() => ({ showMyAI, showAICall }), [showMyAI, showAICall]);
}
