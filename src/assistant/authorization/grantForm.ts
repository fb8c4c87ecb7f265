import type { InputOf } from "@/core/backend/serverFunctions";
import type { ActiveAIAuthorization } from "@/wallet/trust/useAIAuthorization";
import { countsAsHighRisk, type ExecutableApp } from "./executableApps";

export const AUTHORIZATION_CAP_LIMITS = {
  "myai.auth.cap.per_call_max": 100,
  "myai.auth.cap.daily_max": 500,
  "myai.auth.cap.monthly_max": 2000,
};
export type CapLimits = typeof AUTHORIZATION_CAP_LIMITS;

export const CAPS = [
  { field: "perCall", limit: "myai.auth.cap.per_call_max" },
  { field: "daily", limit: "myai.auth.cap.daily_max" },
  { field: "monthly", limit: "myai.auth.cap.monthly_max" },
] as const;

export const RISK_LEVELS = ["conservative", "neutral", "aggressive"] as const;
export const EVERY_APP = "*";
const AUTHORIZATION_ALLOWED_LEVELS = ["L1", "L2", "L3", "L4", "L5"] as const;

export interface GrantForm {
  perCall: number;
  daily: number;
  monthly: number;
  allApps: boolean;
  /** Kept while `allApps` is on, so that switching back loses nothing. */
  pickedApps: string[];
  riskLevel: string;
  stopLossPct: number;
  autoHalt: boolean;
}

/** What a section of the dialog gets. */
export interface GrantFormProps {
  form: GrantForm;
  onChange: (change: Partial<GrantForm>) => void;
}

const NEW_GRANT: GrantForm = {
  perCall: 10,
  daily: 50,
  monthly: 200,
  allApps: false,
  pickedApps: [],
  riskLevel: "conservative",
  stopLossPct: 5,
  autoHalt: true,
};

export function formOf(active: ActiveAIAuthorization | null): GrantForm {
  if (!active) return NEW_GRANT;
  const allApps = active.scope_apps.includes(EVERY_APP);
  return {
    perCall: active.per_call_cap_quon,
    daily: active.daily_cap_quon,
    monthly: active.monthly_cap_quon,
    allApps,
    pickedApps: allApps ? [] : active.scope_apps,
    riskLevel: active.risk_level,
    stopLossPct: active.circuit_stop_loss_pct ?? NEW_GRANT.stopLossPct,
    autoHalt: active.auto_halt,
  };
}

/** A maximum can drop below a chosen cap at any time; the cap follows it, as its slider does. */
export function withinLimits(form: GrantForm, limits: CapLimits): GrantForm {
  const capped = { ...form };
  for (const { field, limit } of CAPS) capped[field] = Math.floor(Math.min(form[field], limits[limit]));
  return capped;
}

/** The key of the text that says why the form cannot be sent, or null. */
export function objectionTo(form: GrantForm, apps: ExecutableApp[]) {
  if (CAPS.every(({ field }) => form[field] === 0)) return "errCapsZero";
  if (!form.allApps && form.pickedApps.length === 0) return "errEmptyScope";
  const risky = form.allApps || form.pickedApps.some((appId) => countsAsHighRisk(appId, apps));
  return form.riskLevel === "conservative" && risky ? "errConservativeHighRisk" : null;
}

/** `replaces` is the grant that the form began from. */
export function grantRequestOf(
  form: GrantForm,
  replaces: string | null,
): InputOf<"myai-create-authorization"> {
  return {
    replaces,
    per_call_cap_quon: form.perCall,
    daily_cap_quon: form.daily,
    monthly_cap_quon: form.monthly,
    scope_assets: ["QUON"],
    scope_actions: [],
    scope_apps: form.allApps ? [EVERY_APP] : form.pickedApps,
    risk_level: RISK_LEVELS.find((level) => level === form.riskLevel) ?? "conservative",
    circuit_stop_loss_pct: form.stopLossPct,
    auto_halt: form.autoHalt,
    allowed_levels: [...AUTHORIZATION_ALLOWED_LEVELS],
  };
}
