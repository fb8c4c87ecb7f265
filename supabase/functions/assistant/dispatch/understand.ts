import type { Sql } from "postgres";
import type { Intent } from "./intents.ts";
import { recognise } from "./recognise.ts";
import { needsPlatformGrant, withoutPlatformGrant } from "./rules/admin.ts";
import { readUtterance } from "./utterance.ts";

/** What this user's text asks for; null for ordinary talk. */
export async function understand(sql: Sql, userId: string, message: string): Promise<Intent | null> {
  const utterance = readUtterance(message);
  const intent = recognise(utterance);
  if (!intent || !needsPlatformGrant(intent)) return intent;
  const [{ granted }] = await sql<
    [{ granted: boolean }]
  >`select public.is_platform_admin(${userId}) as granted`;
  return granted ? intent : withoutPlatformGrant(intent, utterance);
}
