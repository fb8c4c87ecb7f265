/*
 * Reads what several console pages need: the settings by the prefix of their key, and an account
 * by its exact number. An empty prefix matches every key.
 */
import type { AdminModule } from "@/core/admin/api";
import { consoleQuery, readWithRight } from "@/core/admin/consoleQuery";
import { type Row, supabase } from "@/core/backend/client";
import { refusal, unwrap } from "@/core/backend/outcome";
import { readAllRows } from "@/core/backend/rows";

export type Setting = Row<"admin_config">;

/** The settings, which everyone may read, whose key begins with the prefix. */
export const settingsQuery = (prefix = "") =>
  consoleQuery("any", ["settings", prefix], () =>
    readAllRows(() => supabase.from("admin_config").select().like("key", `${prefix}%`).order("key")),
  );

/**
 * Gives null, not an error, when no account has the number.
 */
export const findAccount = (zumiNumber: string) =>
  unwrap(
    supabase
      .from("users")
      .select("user_id, zumi_number, numbers_held_count, account_status")
      .eq("zumi_number", zumiNumber)
      .maybeSingle(),
  );

export type Account = NonNullable<Awaited<ReturnType<typeof findAccount>>>;

/**
 * Looks the account up with the right to that module, and turns a missing one into the refusal
 * "user_not_found", so callers never handle null.
 */
export async function requireAccount(module: AdminModule, zumiNumber: string): Promise<Account> {
  const account = await readWithRight(module, () => findAccount(zumiNumber));
  if (!account) throw refusal("user_not_found");
  return account;
}
