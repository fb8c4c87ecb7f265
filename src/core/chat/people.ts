import * as z from "zod/mini";
import { callApi } from "../backend/callApi";

/** A member of a chat, or a user found by search. The server falls back to the number for a missing name. */
export const memberProfileSchema = z.object({
  user_id: z.string(),
  display_name: z.string(),
  avatar_url: z.nullable(z.string()),
  zumi_number: z.nullable(z.string()),
});

export type MemberProfile = z.infer<typeof memberProfileSchema>;

/** A search starts by itself once this much has been typed, and the typing pauses. */
export const MIN_SEARCH_LENGTH = 2;

/** Finds other users by Zumi number, name or whole phone number. */
export function searchUsers(q: string) {
  return callApi("search-users", { q }, { schema: z.object({ users: z.array(memberProfileSchema) }) });
}
