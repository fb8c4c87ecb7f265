import { globSync } from "node:fs";
import { join } from "node:path";

/** "visitor" means signed-out callers too. */
type Audience = "visitor" | "user";

/** A feature's deliberate openings: the default export of its `reviewed.ts`. Each entry says why it is safe. */
export interface Reviewed {
  /** Functions that a client role may call. */
  clientFunctions?: Record<string, Audience>;
  /** Views that run with their owner's rights and so must pick the caller's rows themselves. */
  ownerRightsViews?: string[];
  /** Tables in which a stranger sees rows that are not their own. */
  readableTables?: Record<string, Audience>;
}

const lists: Reviewed[] = await Promise.all(
  globSync(join(import.meta.dirname, "../*/reviewed.ts")).map(async (file) => (await import(file)).default),
);

const merged = (kind: "clientFunctions" | "readableTables") =>
  Object.fromEntries(lists.flatMap((list) => Object.entries(list[kind] ?? {})));

export const CLIENT_FUNCTIONS = merged("clientFunctions");
export const READABLE_TABLES = merged("readableTables");
export const OWNER_RIGHTS_VIEWS = lists.flatMap((list) => list.ownerRightsViews ?? []);
