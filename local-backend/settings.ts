import { existsSync, readFileSync } from "node:fs";
import { join } from "node:path";
import { parseEnv } from "node:util";
import type { Settings } from "../supabase/functions/_shared/settings.ts";

export const projectRoot = join(import.meta.dirname, "..");

function readEnvFile(name: string): Settings {
  const file = join(projectRoot, name);
  return existsSync(file) ? parseEnv(readFileSync(file, "utf8")) : {};
}

/** The local defaults alone. Tests use these, so that they never reach a developer's real services. */
export const defaultSettings = (): Settings => ({
  ...readEnvFile(".env.example"),
  ...readEnvFile("local-backend/demo.env"),
});

export const developerSettings = (): Settings => ({
  ...defaultSettings(),
  ...readEnvFile(".env"),
  ...process.env,
});
