import { nativePlatform } from "./bridge";

/** Android holds back call notices and pushes while the screen is off, unless the app is exempt. */
export function needsBatteryExemption(): boolean {
  return nativePlatform() === "android";
}

async function askExempt(method: "isIgnoringBatteryOptimizations" | "requestIgnore"): Promise<boolean> {
  if (!needsBatteryExemption()) return true;
  try {
    const { BatteryOpt } = await import("./ownPlugins");
    return (await BatteryOpt[method]()).value;
  } catch {
    return false;
  }
}

export const checkBatteryExemption = () => askExempt("isIgnoringBatteryOptimizations");

/** Shows the system's exemption dialog. */
export const requestBatteryExemption = () => askExempt("requestIgnore");

export async function openBatteryExemptionSettings() {
  if (!needsBatteryExemption()) return;
  try {
    const { BatteryOpt } = await import("./ownPlugins");
    await BatteryOpt.openBatterySettings();
  } catch {
    // Some makers hide this settings screen; there is nothing further to offer.
  }
}
