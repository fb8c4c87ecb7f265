import { queryOptions } from "@tanstack/react-query";
import { callApi } from "../backend/callApi";
import { failureCode } from "../backend/failureCode";
import { unwrap } from "../backend/outcome";
import type { ReplyOf } from "../backend/serverFunctions";
import { isZumiNumber } from "./zumiNumber";

export type FoundUser = NonNullable<ReplyOf<"find-person">["person"]>;

/** The user who goes by a Zumi number, as anyone may see them. */
export async function findByNumber(zumiNumber: string): Promise<FoundUser | null> {
  const reply = callApi("find-person", { zumi_number: zumiNumber }, { allowAnonymous: true });
  return (await unwrap(reply)).person;
}

const NOT_MET = ["recipient_not_found", "user_not_found"];

/**
 * Does what reaches a user by their id. Whoever was found before one signed in, or more than a day ago, has to be found
 * again for that.
 */
export async function reachFound<T>(found: FoundUser, reach: () => Promise<T>): Promise<T> {
  try {
    return await reach();
  } catch (error) {
    if (!NOT_MET.includes(failureCode(error) ?? "")) throw error;
    await findByNumber(found.zumi_number);
    return reach();
  }
}

/** Who goes by a number that is being typed, as soon as it is complete. */
export const typedNumberQuery = (zumiNumber: string) =>
  queryOptions({
    queryKey: ["typed-number", zumiNumber],
    queryFn: () => findByNumber(zumiNumber),
    enabled: isZumiNumber(zumiNumber),
    // A number can change hands.
    gcTime: 0,
  });
