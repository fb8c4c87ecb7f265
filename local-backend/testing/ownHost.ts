import { createStatelessClient } from "../../supabase/functions/_shared/clients.ts";
import type { Settings } from "../../supabase/functions/_shared/settings.ts";
import { connect } from "../database/openDatabase.ts";
import { startHost } from "../host.ts";
import { defaultSettings } from "../settings.ts";
import { throwawayFolder } from "./throwawayFolder.ts";

/** A backend for one test file, which may then look at or lock the whole database undisturbed. */
export async function startOwnHost(ownSettings: Settings = {}, { seeded = true } = {}) {
  await using running = new AsyncDisposableStack();
  const folder = running.use(await throwawayFolder());
  const settings = { ...defaultSettings(), ...ownSettings };
  const { address, stop } = await startHost({
    folder,
    appUrl: "http://localhost",
    settings,
    throwaway: true,
    seeded,
  });
  running.defer(stop);
  const sql = connect(address.databaseUrl, 1);
  running.defer(() => sql.end());

  const started = running.move();
  return { ...address, settings, sql, stop: () => started.disposeAsync() };
}

/** The first user of such a backend, with a client that is signed in as them. */
export async function signInFirstUser(host: { url: string; anonKey: string; serviceKey: string }) {
  const credentials = { email: "user@example.com", password: "secret-1" };
  const { admin } = createStatelessClient(host.url, host.serviceKey).auth;
  const created = await admin.createUser({ ...credentials, email_confirm: true });
  if (created.error) throw created.error;
  const client = createStatelessClient(host.url, host.anonKey);
  const { data, error } = await client.auth.signInWithPassword(credentials);
  if (error) throw error;
  return { id: created.data.user.id, accessToken: data.session.access_token, client };
}
