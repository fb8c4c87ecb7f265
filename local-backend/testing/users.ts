import { randomUUID } from "node:crypto";
import { serviceClient, visitorClient } from "./backend.ts";

export type TestUser = Awaited<ReturnType<typeof createUser>>;

/** A new confirmed user, with a client that is signed in as them. */
export async function createUser({ displayName }: { displayName?: string } = {}) {
  const tag = randomUUID().slice(0, 8);
  const name = displayName ?? `User ${tag}`;
  const credentials = { email: `user-${tag}@example.com`, password: randomUUID() };

  const created = await serviceClient.auth.admin.createUser({
    ...credentials,
    email_confirm: true,
    user_metadata: { display_name: name },
  });
  if (created.error) throw created.error;

  const client = visitorClient();
  const { data, error } = await client.auth.signInWithPassword(credentials);
  if (error) throw error;
  return { id: data.user.id, displayName: name, ...credentials, session: data.session, client };
}
