import { useEffect } from "react";
import { deviceStore } from "@/platform/deviceStore";

/**
 * The names of the rows that stand above others; while they are not known, those that stood there last on this device.
 * Drawn at once, they push nothing away when their contents arrive. Names only: a balance or a state would be stale.
 */
export function useExpectedRows(
  place: string,
  userId: string | null | undefined,
  known: readonly string[] | undefined,
): readonly string[] {
  const key = userId ? `zumi_rows:${place}:${userId}` : null;
  const names = known?.join();
  useEffect(() => {
    if (key && names !== undefined) deviceStore.set(key, names);
  }, [key, names]);

  return known ?? ((key && deviceStore.get(key)) || "").split(",").filter(Boolean);
}
