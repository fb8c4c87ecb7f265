/*
 * Keeps the answers to permission requests and runs the requests for the welcome page. The `ask`
 * functions do the work and store what they learn; the three returned functions wrap them in
 * `whileBusy`, whose marker tells the page which row or button is at work.
 */
import { useEffect, useState } from "react";
import { delay } from "@/core/async/delay";
import { checkBatteryExemption, requestBatteryExemption } from "@/platform/native/batteryExemption";
import { PERMISSION_PROBES, type PermissionKey, type PermissionState } from "@/platform/permissions";
import { PERMISSION_ITEMS } from "./permissionItems";

/** Android records the exemption a moment after its dialog has closed. */
const BATTERY_SETTLE_MS = 800;

type Busy = PermissionKey | "battery" | "all";

export function usePermissionRequests() {
  const [results, setResults] = useState<Partial<Record<PermissionKey, PermissionState>>>({});
  // Starts as true, so the link to the system settings doesn't flash up before the first check has
  // answered.
  const [batteryExempt, setBatteryExempt] = useState(true);
  const [busy, setBusy] = useState<Busy | null>(null);

  useEffect(() => {
    void checkBatteryExemption().then(setBatteryExempt);
  }, []);

  async function ask(key: PermissionKey) {
    const result = await PERMISSION_PROBES[key]();
    // Builds on the latest state: `askAll` runs within one closure, whose `results` would lack the
    // answers gathered since it began.
    setResults((known) => ({ ...known, [key]: result }));
  }

  async function askBattery() {
    await requestBatteryExemption();
    await delay(BATTERY_SETTLE_MS);
    setBatteryExempt(await checkBatteryExemption());
  }

  async function askAll() {
    // One after another: a phone shows only one system dialog at a time.
    for (const { key } of PERMISSION_ITEMS) await ask(key);
    // Checks afresh, because `batteryExempt` here is as old as the draw that started the run. An
    // exempt phone is spared the dialog and the wait.
    if (await checkBatteryExemption()) setBatteryExempt(true);
    else await askBattery();
  }

  // Holds a single marker and doesn't queue calls; the page disables its request buttons while one
  // is set.
  async function whileBusy(marker: Busy, work: () => Promise<void>) {
    setBusy(marker);
    await work();
    setBusy(null);
  }

  return {
    results,
    batteryExempt,
    busy,
    request: (key: PermissionKey) => whileBusy(key, () => ask(key)),
    requestBattery: () => whileBusy("battery", askBattery),
    requestAll: () => whileBusy("all", askAll),
  };
}
