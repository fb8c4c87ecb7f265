import type { Sql, TransactionSql } from "postgres";
import { Refusal } from "./refusals.ts";
import type { Metadata } from "./requests.ts";

export type Database = Sql | TransactionSql;

export type User = {
  id: string;
  email: string | null;
  phone: string | null;
  encrypted_password: string | null;
  email_confirmed_at: Date | null;
  phone_confirmed_at: Date | null;
  last_sign_in_at: Date | null;
  banned_until: Date | null;
  raw_app_meta_data: Metadata;
  raw_user_meta_data: Metadata;
  is_anonymous: boolean;
  created_at: Date;
  updated_at: Date;
};

type Contact = { email?: string; phone?: string };
type Channel = keyof Contact;

export async function findUser(db: Database, { email, phone }: Contact) {
  const [user] = await db<User[]>`
    select * from auth.users where email = ${email ?? null} or phone = ${phone ?? null}`;
  return user;
}

export async function getUser(db: Database, id: string) {
  const [user] = await db<User[]>`select * from auth.users where id = ${id}`;
  if (!user) throw new Refusal("user_not_found");
  return user;
}

type NewUser = Contact & {
  id?: string;
  passwordHash?: string;
  userMetadata?: Metadata;
  appMetadata?: Metadata;
};

/** Gives nothing when the address or number is taken. */
export async function insertUser(db: Database, user: NewUser) {
  const provider = user.email ? "email" : "phone";
  const [inserted] = await db<{ id: string }[]>`
    insert into auth.users (id, email, phone, encrypted_password, raw_user_meta_data, raw_app_meta_data)
    values (
      ${user.id ?? crypto.randomUUID()}, ${user.email ?? null}, ${user.phone ?? null},
      ${user.passwordHash ?? null}, ${db.json(user.userMetadata ?? {})},
      ${db.json({ provider, providers: [provider], ...user.appMetadata })})
    on conflict do nothing
    returning id`;
  // Read again: a trigger may have confirmed the user after the insert.
  return inserted && getUser(db, inserted.id);
}

export async function confirmUser(db: Database, id: string, channel: Channel) {
  const column = db(`${channel}_confirmed_at`);
  await db`update auth.users set ${column} = now(), updated_at = now() where id = ${id} and ${column} is null`;
}

/** Merges into what is stored; a null removes its key. */
export async function mergeMetadata(db: Database, id: string, kind: "user" | "app", changes: Metadata) {
  const column = db(`raw_${kind}_meta_data`);
  await db`
    update auth.users
    set ${column} = (${column} || ${db.json(changes)})
          - array(select key from jsonb_each(${db.json(changes)}) where value = 'null'),
        updated_at = now()
    where id = ${id}`;
}

/** Whatever the old password or an unused link could open is closed, but for the session that asks. */
export async function setPassword(db: Database, id: string, passwordHash: string, keptSessionId?: string) {
  await db`
    update auth.users set encrypted_password = ${passwordHash}, reauthentication_token = '', updated_at = now()
    where id = ${id}`;
  await db`delete from auth.sessions where user_id = ${id} and id is distinct from ${keptSessionId ?? null}`;
  await db`delete from auth.challenges where user_id = ${id}`;
}

/** The user as the client sees them. */
export function describeUser(user: User) {
  const channels = (["email", "phone"] as const).filter((channel) => user[channel]);
  return {
    id: user.id,
    aud: "authenticated",
    role: "authenticated",
    email: user.email ?? "",
    phone: user.phone ?? "",
    email_confirmed_at: user.email_confirmed_at ?? undefined,
    phone_confirmed_at: user.phone_confirmed_at ?? undefined,
    confirmed_at: user.email_confirmed_at ?? user.phone_confirmed_at ?? undefined,
    last_sign_in_at: user.last_sign_in_at ?? undefined,
    banned_until: user.banned_until ?? undefined,
    app_metadata: user.raw_app_meta_data,
    user_metadata: user.raw_user_meta_data,
    identities: channels.map((provider) => ({
      id: user.id,
      user_id: user.id,
      provider,
      identity_data: { sub: user.id, [provider]: user[provider] },
    })),
    is_anonymous: user.is_anonymous,
    created_at: user.created_at,
    updated_at: user.updated_at,
  };
}
