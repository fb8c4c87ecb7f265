import * as z from "zod/mini";
import { serverNow, serverTime } from "@/core/async/serverClock";
import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { findByNumber } from "@/core/identity/findByNumber";
import { reachFound } from "@/core/identity/reachFound";

const HASHES_PER_CALL = 5000;

const personSchema = z.object({
  user_id: z.string(),
  zumi_number: z.string(),
  display_name: z.nullable(z.string()),
  avatar_url: z.nullable(z.string()),
  /** The user has nothing more to send: their own side of the friendship is confirmed. */
  already_friend: z.boolean(),
  /** So has the other. */
  has_answered: z.boolean(),
});

export type Person = z.infer<typeof personSchema>;

/** A pair has one row, with the smaller id first. */
const pairOf = (one: string, other: string) =>
  one < other ? { user_a_id: one, user_b_id: other } : { user_a_id: other, user_b_id: one };

/** My AI tells the other of a request once in this time. */
const REQUEST_HOLDS_MS = 30 * 24 * 3600 * 1000;

const STRANGERS = { already_friend: false, has_answered: false };

/** A request that was left unanswered for long can be sent again. */
async function readFriendship(myId: string, otherId: string) {
  const row = await unwrap(supabase.from("friendships").select().match(pairOf(myId, otherId)).maybeSingle());
  if (!row?.is_active) return STRANGERS;
  const [mine, theirs, askedAt] =
    row.user_a_id === myId
      ? [row.a_confirmed, row.b_confirmed, row.a_confirmed_at]
      : [row.b_confirmed, row.a_confirmed, row.b_confirmed_at];
  const isAsked = mine && serverNow() - Date.parse(askedAt ?? "") < REQUEST_HOLDS_MS;
  return { already_friend: isAsked || (mine && theirs), has_answered: mine && theirs };
}

export async function findPerson(number: string, myId: string | null): Promise<Person | null> {
  const person = await findByNumber(number);
  return person && { ...person, ...(myId ? await readFriendship(myId, person.user_id) : STRANGERS) };
}

/** Confirms the user's own side, and tells whether that completes the friendship: the other may have asked first. */
export async function requestFriendship(myId: string, person: Person, source: "manual" | "imported") {
  const pair = pairOf(myId, person.user_id);
  const now = serverTime();
  const mySide =
    pair.user_a_id === myId
      ? { a_confirmed: true, a_confirmed_at: now }
      : { b_confirmed: true, b_confirmed_at: now };
  const stored = await reachFound(person, () =>
    unwrap(
      supabase
        .from("friendships")
        .upsert(
          { ...pair, ...mySide, relation_source: source, is_active: true },
          { onConflict: "user_a_id,user_b_id" },
        )
        .select("a_confirmed, b_confirmed")
        .single(),
    ),
  );
  return stored.a_confirmed && stored.b_confirmed;
}

export async function readOwnPhone(userId: string) {
  const account = await unwrap(supabase.from("users").select("phone").eq("user_id", userId).maybeSingle());
  return account?.phone ?? null;
}

const matchSchema = z.extend(personSchema, { phone_hash: z.string() });

export async function matchContacts(hashes: string[]) {
  const matches: z.infer<typeof matchSchema>[] = [];
  for (let start = 0; start < hashes.length; start += HASHES_PER_CALL) {
    const reply = await unwrap(
      callApi(
        "match-contacts",
        { hashes: hashes.slice(start, start + HASHES_PER_CALL) },
        { schema: z.object({ matches: z.array(matchSchema) }) },
      ),
    );
    matches.push(...reply.matches);
  }
  return matches;
}
