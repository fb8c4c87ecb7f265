import { z } from "zod";
import type { Settings } from "./settings.ts";

const namedKeys = z.record(z.string(), z.string());

/** A project has current keys, as a JSON object of named ones, a legacy key, or both. The current come first. */
function keysOf(named: string | undefined, legacy: string | undefined) {
  const current = named ? Object.values(namedKeys.parse(JSON.parse(named))) : [];
  return legacy ? [...current, legacy] : current;
}

export const publicKeys = (settings: Settings) =>
  keysOf(settings.SUPABASE_PUBLISHABLE_KEYS, settings.SUPABASE_ANON_KEY);

export const secretKeys = (settings: Settings) =>
  keysOf(settings.SUPABASE_SECRET_KEYS, settings.SUPABASE_SERVICE_ROLE_KEY);
