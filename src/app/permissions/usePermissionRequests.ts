import { useEffect, useState } from "react";
import { checkBatteryExemption, requestBatteryExemption } from "@/platform/native/batteryExemption";
import type { PermissionState } from "@/platform/permissions";
import { PERMISSION_ITEMS, type PermissionItem } from "./permissionItems";

/** Android records the exemption a moment after its dialog has closed. */
const BATTERY_SETTLE_MS = 800;

type Busy = PermissionItem["key"] | "battery" | "all";

export function usePermissionRequests() {
  const [results, setResults] = useState<Partial<Record<PermissionItem["key"], PermissionState>>>({});
  const [batteryExempt, setBatteryExempt] = useState(true);
  const [busy, setBusy] = useState<Busy | null>(null);

  useEffect(() => {
    void checkBatteryExemption().then(setBatteryExempt);
  }, []);

  async function ask({ key, probe }: PermissionItem) {
    const result = await probe();
    setResults((known) => ({ ...known, [key]: result }));
  }

  async function askBattery() {
    await requestBatteryExemption();
    await new Promise((resolve) => setTimeout(resolve, BATTERY_SETTLE_MS));
    setBatteryExempt(await checkBatteryExemption());
  }

  async function askAll() {
    // One after another: a phone shows only one system dialog at a time.
    for (const item of PERMISSION_ITEMS) await ask(item);
    if (await checkBatteryExemption()) setBatteryExempt(true);
    else await askBattery();
  }

  async function whileBusy(marker: Busy, work: () => Promise<void>) {
    setBusy(marker);
    await work();
    setBusy(null);
  }

  return {
    results,
    batteryExempt,
    busy,
    request: (item: PermissionItem) => whileBusy(item.key, () => ask(item)),
    requestBattery: () => whileBusy("battery", askBattery),
    requestAll: () => whileBusy("all", askAll),
  };
}
