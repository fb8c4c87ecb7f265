import { isHighRiskApp } from "./appCatalogue";

export interface ExecutableApp {
  app_id: string;
  has_high_risk: boolean;
  intent_count: number;
}

export function groupIntoApps(intents: { app_id: string | null; risk_level: string }[]): ExecutableApp[] {
  const apps = new Map<string, ExecutableApp>();
  for (const { app_id, risk_level } of intents) {
    if (!app_id) continue;
    const { has_high_risk = false, intent_count = 0 } = apps.get(app_id) ?? {};
    apps.set(app_id, {
      app_id,
      has_high_risk: has_high_risk || risk_level === "high",
      intent_count: intent_count + 1,
    });
  }
  return [...apps.values()].sort((a, b) => a.app_id.localeCompare(b.app_id));
}

/** By its kind, or because one of its intents is. */
export function countsAsHighRisk(appId: string, apps: ExecutableApp[]): boolean {
  return isHighRiskApp(appId) || apps.some((app) => app.app_id === appId && app.has_high_risk);
}
