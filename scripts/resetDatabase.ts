/*
 * Removes the local development backend; the closing message is printed only once the removal has
 * succeeded.
 */
import { removeDevelopmentBackend } from "./development/developmentBackend.ts";
import { runCommand } from "./runCommand.ts";

await runCommand(async () => {
  await removeDevelopmentBackend();
  console.log('The local database and its files are gone. "npm start" builds and seeds a new one.');
});
