import { callApi } from "../backend/callApi";
import { unwrap } from "../backend/outcome";
import type { ReplyOf } from "../backend/serverFunctions";

export type FoundUser = NonNullable<ReplyOf<"find-person">["person"]>;

/** The user who goes by a Zumi number, as any other user may see them. */
export async function findByNumber(zumiNumber: string): Promise<FoundUser | null> {
  return (await unwrap(callApi("find-person", { zumi_number: zumiNumber }))).person;
}
