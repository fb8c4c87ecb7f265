import { supabase } from "../backend/client";
import { readAllRows } from "../backend/rows";

export interface Person {
  user_id: string;
  /** Null for visitors. */
  zumi_number: string | null;
  display_name: string | null;
  avatar_url: string | null;
}

/** The users with these ids, as anyone may see them who has come across them. */
export async function readPeople(userIds: string[]): Promise<Map<string, Person>> {
  const ids = [...new Set(userIds)];
  if (ids.length === 0) return new Map();
  const people = await readAllRows<Person>(() =>
    supabase.rpc("people_by_id", { p_user_ids: ids }).order("user_id"),
  );
  return new Map(people.map((person) => [person.user_id, person]));
}

export const readPerson = async (userId: string) => (await readPeople([userId])).get(userId) ?? null;

/** For a list that names and pictures only decorate: a failed read gives none. */
export const readNames = (userIds: string[]) => readPeople(userIds).catch(() => new Map<string, Person>());
