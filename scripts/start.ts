/*
 * Starts the development backend, serves the app from its sources, prints the addresses and demo
 * accounts, then waits for a signal to stop. The wait is inside the command's body, so leaving it
 * by a signal or an error first disposes of what was started.
 */
import { serveSources } from "../local-backend/webApp.ts";
import { describeFfmpeg } from "../media-service/ffmpeg.ts";
import { demoUsers } from "../supabase/seed/core.ts";
import { startDevelopmentBackend } from "./development/developmentBackend.ts";
import { runCommand } from "./runCommand.ts";

/**
 * Listens before the start, so a signal that comes during it is remembered and ends the wait at
 * once.
 */
const interrupted = new Promise((resolve) => {
  for (const signal of ["SIGINT", "SIGTERM", "SIGHUP"]) process.on(signal, resolve);
});

await runCommand(async () => {
  await using running = new AsyncDisposableStack();
  const { address, settings, appServer } = running.use(await startDevelopmentBackend());
  running.defer(await serveSources(appServer, address, settings));

  // A failure here becomes the text of the Videos line and does not stop the start.
  const ffmpeg = await describeFfmpeg(settings.FFMPEG_PATH).catch((error: Error) => error.message);
  const accounts = Object.values(demoUsers).map(({ email, name }) => `  ${email.padEnd(20)}${name}`);
  console.log(`
  Zumi Chat is running. Ctrl-C stops it.

  App      ${address.appUrl}
  Outbox   ${address.url}/outbox   (mails and text messages)
  Gallery  ${address.appUrl}/gallery.html
  Videos   ${ffmpeg}

  Demo accounts, all with the password ${settings.DEMO_PASSWORD}
${accounts.join("\n")}
`);
  await interrupted;
});
// Ends the process even if something still keeps it alive, with the exit code that runCommand may
// have set.
process.exit();
