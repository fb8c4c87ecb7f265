import { randomUUID } from "node:crypto";
import { createStatelessClient } from "../../supabase/functions/_shared/clients.ts";
import { backend, serviceClient, sql, visitorClient } from "./backend.ts";

export type TestUser = Awaited<ReturnType<typeof createUser>>;

type UserOptions = { displayName?: string; language?: string; countryCode?: string };

/** An e-mail address that no account has. */
export const newAddress = () => `new-${randomUUID().slice(0, 8)}@example.com`;

/** A new confirmed user, with a client that is signed in as them. */
export async function createUser({ displayName, language, countryCode }: UserOptions = {}) {
  const tag = randomUUID().slice(0, 8);
  const name = displayName ?? `User ${tag}`;
  const credentials = { email: `user-${tag}@example.com`, password: randomUUID() };

  const created = await serviceClient.auth.admin.createUser({
    ...credentials,
    email_confirm: true,
    user_metadata: { display_name: name },
  });
  if (created.error) throw created.error;
  const { id } = created.data.user;

  if (language) await sql`update user_profiles set language = ${language} where user_id = ${id}`;
  const [account] = await sql<[{ zumi_number: string }]>`
    update users set country_code = ${countryCode ?? null} where user_id = ${id} returning zumi_number`;

  const client = visitorClient();
  const { data, error } = await client.auth.signInWithPassword(credentials);
  if (error) throw error;
  return {
    id,
    zumiNumber: account.zumi_number,
    displayName: name,
    ...credentials,
    session: data.session,
    client,
  };
}

/** The user's client on a device in that network, such as `ownNetworkAddress` gives. */
export const clientIn = (network: Record<string, string>, { session }: TestUser) =>
  createStatelessClient(backend.url, backend.anonKey, {
    ...network,
    authorization: `Bearer ${session.access_token}`,
  });

export async function passIdentityCheck<User extends { id: string }>(user: User) {
  await sql`update users set kyc_status = 'verified' where user_id = ${user.id}`;
  return user;
}
