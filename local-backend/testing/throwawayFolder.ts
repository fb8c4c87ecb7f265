import { mkdirSync, mkdtempSync, readdirSync } from "node:fs";
import { join } from "node:path";
import { claimDataFolder, isAbandoned, removeDataFolder } from "../dataFolder.ts";
import { projectRoot } from "../settings.ts";

const TEST_FOLDERS = join(projectRoot, ".local/test");

/** A data folder that is removed when disposed of. Also clears away those of runs that were killed. */
export async function throwawayFolder() {
  mkdirSync(TEST_FOLDERS, { recursive: true });
  for (const name of readdirSync(TEST_FOLDERS)) {
    if (isAbandoned(join(TEST_FOLDERS, name))) await removeDataFolder(join(TEST_FOLDERS, name));
  }
  const folder = claimDataFolder(mkdtempSync(join(TEST_FOLDERS, "run-")));
  return { ...folder, [Symbol.asyncDispose]: () => removeDataFolder(folder.dir) };
}
