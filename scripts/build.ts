// Builds the app for the backend that the settings name, or else for this checkout's own.
import { build, loadEnv } from "vite";
import { StartError } from "../local-backend/StartError.ts";
import { projectRoot } from "../local-backend/settings.ts";
import { buildRefusal } from "./bundling/buildRefusal.ts";
import { developmentBackendAddress } from "./development/developmentBackend.ts";
import { runCommand } from "./runCommand.ts";

const buildSettings = () => loadEnv("production", projectRoot);

await runCommand(async () => {
  const given = buildSettings();
  const local =
    given.VITE_SUPABASE_URL || given.VITE_SUPABASE_ANON_KEY ? null : await developmentBackendAddress();
  if (local) {
    process.env.VITE_SUPABASE_URL = local.url;
    process.env.VITE_SUPABASE_ANON_KEY = local.anonKey;
  }
  // Only this assignment and the local host's put the client's stand-ins into a build.
  process.env.VITE_STAND_INS = local ? "true" : "";

  const refusal = buildRefusal(buildSettings());
  if (refusal) throw new StartError(refusal);
  await build({ root: projectRoot });
  if (local) {
    console.warn(
      `\nThis build talks to the local backend at ${local.url}. To deploy, see docs/deployment.md.`,
    );
  }
});
