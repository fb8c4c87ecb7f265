import type { Sql } from "postgres";
import type { LanguageModelPort } from "../../_shared/ports/languageModel.ts";
import { classify } from "./classify.ts";
import type { Intent } from "./intents.ts";
import { recognise } from "./recognise.ts";
import { needsPlatformGrant, withoutPlatformGrant } from "./rules/admin.ts";
import { readUtterance } from "./utterance.ts";

type Means = { sql: Sql; port(name: "languageModel"): LanguageModelPort };

/** The states in which a number of the user's own can be what these requests mean. */
const STATES_FOR: Partial<Record<string, string[]>> = {
  "assets.inheritance.setup": ["OWNED"],
  "assets.loan.apply": ["OWNED"],
  "assets.subgrant.create": ["OWNED"],
  "assets.number.list_for_sale": ["OWNED"],
  "assets.number.unlist": ["LISTED", "active"],
};

/** "Sell my number" needs no digits from someone who has only one. */
async function onlyNumberFor(sql: Sql, userId: string, { intent }: Intent) {
  const states = STATES_FOR[intent];
  if (!states) return undefined;
  const [first, second] = await sql<{ zumi_number: string }[]>`
    select zumi_number from number_marketplace
    where holder_user_id = ${userId} and status in ${sql(states)} limit 2`;
  return second ? undefined : first?.zumi_number;
}

/** What this user's text asks for; null for ordinary talk. */
export async function understand(
  { sql, port }: Means,
  userId: string,
  message: string,
): Promise<Intent | null> {
  const utterance = readUtterance(message);
  const recognised = recognise(utterance);
  const numberInContext = recognised && (await onlyNumberFor(sql, userId, recognised));
  if (numberInContext) return recognise({ ...utterance, numberInContext });

  const intent = recognised ?? (await classify(() => port("languageModel"), utterance));
  if (!intent || !needsPlatformGrant(intent)) return intent;
  const [{ granted }] = await sql<
    [{ granted: boolean }]
  >`select public.is_platform_admin(${userId}) as granted`;
  return granted ? intent : withoutPlatformGrant(intent, utterance);
}
