import { queryOptions } from "@tanstack/react-query";
import { callApi } from "../backend/callApi";
import { unwrap } from "../backend/outcome";
import type { ReplyOf } from "../backend/serverFunctions";
import { isZumiNumber } from "./zumiNumber";

export type FoundUser = NonNullable<ReplyOf<"find-person">["person"]>;

/**
 * The user who goes by a Zumi number, as anyone may see them. One that stands in a text means whoever went by it when
 * that was written, and may have another now.
 */
export async function findByNumber(zumiNumber: string, writtenAt?: string): Promise<FoundUser | null> {
  const input = { zumi_number: zumiNumber, written_at: writtenAt };
  const reply = callApi("find-person", input, { allowAnonymous: true });
  return (await unwrap(reply)).person;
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
