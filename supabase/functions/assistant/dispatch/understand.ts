import type { Sql } from "postgres";
import type { LanguageModelPort } from "../../_shared/ports/languageModel.ts";
import { classify } from "./classify.ts";
import type { Intent } from "./intents.ts";
import { recognise } from "./recognise.ts";
import { needsPlatformGrant, withoutPlatformGrant } from "./rules/admin.ts";
import { readUtterance } from "./utterance.ts";

type Means = { sql: Sql; port(name: "languageModel"): LanguageModelPort };

/** What this user's text asks for; null for ordinary talk. */
export async function understand(
  { sql, port }: Means,
  userId: string,
  message: string,
): Promise<Intent | null> {
  const utterance = readUtterance(message);
  const intent = recognise(utterance) ?? (await classify(() => port("languageModel"), utterance));
  if (!intent || !needsPlatformGrant(intent)) return intent;
  const [{ granted }] = await sql<
    [{ granted: boolean }]
  >`select public.is_platform_admin(${userId}) as granted`;
  return granted ? intent : withoutPlatformGrant(intent, utterance);
}
