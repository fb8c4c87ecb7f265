import { callApi } from "../backend/callApi";
import { unwrap } from "../backend/outcome";
import type { ReplyOf } from "../backend/serverFunctions";

export type FoundUser = NonNullable<ReplyOf<"find-person">["person"]>;

/** The user who goes by a Zumi number, as anyone may see them. */
export async function findByNumber(zumiNumber: string): Promise<FoundUser | null> {
  const reply = callApi("find-person", { zumi_number: zumiNumber }, { allowAnonymous: true });
  return (await unwrap(reply)).person;
}
