import { join } from "node:path";
import { removeDataFolder } from "../local-backend/dataFolder.ts";
import { projectRoot } from "../local-backend/settings.ts";
import { runCommand } from "./runCommand.ts";

await runCommand(async () => {
  await removeDataFolder(join(projectRoot, ".local/data"));
  console.log('The local database and its files are gone. "npm start" builds and seeds a new one.');
});
