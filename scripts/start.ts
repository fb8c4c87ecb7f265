import { writeFileSync } from "node:fs";
import { join } from "node:path";
import { claimDataFolder } from "../local-backend/dataFolder.ts";
import { startHost } from "../local-backend/host.ts";
import { listen } from "../local-backend/listen.ts";
import { developerSettings, projectRoot } from "../local-backend/settings.ts";
import { serveSources } from "../local-backend/webApp.ts";
import { demoUsers } from "../supabase/seed/core.ts";
import { runCommand } from "./runCommand.ts";

const interrupted = new Promise((resolve) => {
  for (const signal of ["SIGINT", "SIGTERM", "SIGHUP"]) process.on(signal, resolve);
});

await runCommand(async () => {
  await using running = new AsyncDisposableStack();
  const settings = developerSettings();
  const folder = claimDataFolder(join(projectRoot, ".local/data"));
  running.defer(folder.release);

  const app = await listen(folder.lastPort("app"));
  folder.rememberPort("app", app.port);
  running.defer(app.close);

  // A name, not a number: WebAuthn does not work on an IP address.
  const appUrl = `http://localhost:${app.port}`;
  const { address, stop } = await startHost({ folder, appUrl, settings, throwaway: false });
  running.defer(stop);
  running.defer(await serveSources(app.server, address, settings));
  writeFileSync(join(projectRoot, ".local/backend.json"), JSON.stringify(address, null, 2), { mode: 0o600 });

  const accounts = Object.values(demoUsers).map(({ email, name }) => `  ${email.padEnd(20)}${name}`);
  console.log(`
  Zumi Chat is running. Ctrl-C stops it.

  App      ${appUrl}
  Outbox   ${address.url}/outbox   (mails and text messages)
  Gallery  ${appUrl}/gallery.html

  Demo accounts, all with the password ${settings.DEMO_PASSWORD}
${accounts.join("\n")}
`);
  await interrupted;
});
process.exit();
