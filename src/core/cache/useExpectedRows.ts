import { useEffect } from "react";
import { deviceStore } from "@/platform/deviceStore";
import { useAuthReady } from "../auth/session";

/**
 * The names of the rows that stand above others; while they are not known, those that stood there last on this device.
 * Drawn at once, they push nothing away when their contents arrive. Names only: a balance or a state would be stale.
 */
export function useExpectedRows(place: string, known: readonly string[] | undefined): readonly string[] {
  const { user } = useAuthReady();
  const key = user ? `zumi_rows:${place}:${user.id}` : null;
  const names = known?.join();
  useEffect(() => {
    if (key && names !== undefined) deviceStore.set(key, names);
  }, [key, names]);

  return known ?? ((key && deviceStore.get(key)) || "").split(",").filter(Boolean);
}
