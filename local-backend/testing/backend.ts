import { randomBytes } from "node:crypto";
import postgres, { type Sql, type TransactionSql } from "postgres";
import { z } from "zod";
import { createStatelessClient } from "../../supabase/functions/_shared/clients.ts";
import { runJobOn } from "../jobs.ts";

const addressSchema = z.object({
  appUrl: z.string(),
  url: z.string(),
  anonKey: z.string(),
  serviceKey: z.string(),
  databaseUrl: z.string(),
  jwtSecret: z.string(),
});

/** The backend that this test run started. All tests share it, so each makes its own users and rows. */
export const backend = addressSchema.parse(JSON.parse(process.env.ZUMI_TEST_BACKEND ?? "{}"));

/** The database as its owner: for arranging rows that no client may write, and for looking behind the rules. */
export const sql = postgres(backend.databaseUrl, {
  max: 4,
  idle_timeout: 5,
  unref_sockets: true,
  onnotice() {},
});

export const serviceClient = createStatelessClient(backend.url, backend.serviceKey);

/** A home with IPv6: gives the header of a device in one of its networks. */
export function newHome() {
  const [first, second, third] = randomBytes(6).toString("hex").match(/.{4}/g) ?? [];
  return (network: number) => ({
    "x-forwarded-for": `${first?.replace(/^../, "fd")}:${second}:${third}:${network.toString(16)}::1`,
  });
}

/** Makes a client look like a device of its own, so that tests do not share the limits kept per address. */
export const ownNetworkAddress = () => newHome()(1);

/** A signed-out client. */
export const visitorClient = () => createStatelessClient(backend.url, backend.anonKey, ownNetworkAddress());

export const runJob = (name: string) => runJobOn({ ...backend, sql }, name);

/** Selected in a transaction, it lets that act as a user on the first device on which they signed in. */
export const signedInAs = (db: Sql | TransactionSql, userId: string) =>
  db`set_config('request.jwt.claims', jsonb_build_object(
    'sub', ${userId}::uuid,
    'session_id', (select id from auth.sessions where user_id = ${userId} order by created_at limit 1)
  )::text, true)`;

/** The locks that others wait for until a transaction ends. */
export const locksHeldUpBy = (tx: TransactionSql) =>
  tx`select from pg_locks where not granted and pg_backend_pid() = any (pg_blocking_pids(pid))`;

/** For a test that changes what all tests share, such as a setting. Nobody else sees the change. */
export async function inRolledBackTransaction(work: (tx: TransactionSql) => Promise<unknown>) {
  const done = new Error("Rolled back");
  await sql
    .begin(async (tx) => {
      // Two of them could lock the shared rows in opposite orders.
      await tx`select pg_advisory_xact_lock(hashtext('rolled-back test'))`;
      await work(tx);
      throw done;
    })
    .catch((error) => {
      if (error !== done) throw error;
    });
}
