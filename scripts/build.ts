// Builds the app for a deployment. Without a backend's address it would be a blank page, so that stops it.
import { build, loadEnv } from "vite";
import { StartError } from "../local-backend/StartError.ts";
import { projectRoot } from "../local-backend/settings.ts";
import { buildRefusal } from "./buildRefusal.ts";
import { runCommand } from "./runCommand.ts";

await runCommand(async () => {
  const refusal = buildRefusal(loadEnv("production", projectRoot));
  if (refusal) throw new StartError(refusal);
  await build({ root: projectRoot });
});
