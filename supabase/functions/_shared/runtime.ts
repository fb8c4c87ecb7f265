import type { Sql } from "postgres";
import type { BackendClient } from "./clients.ts";
import type { Ports } from "./ports/ports.ts";
import type { Settings } from "./settings.ts";

/** What the place that runs the server functions provides: `main.ts` when deployed, else the local host. */
export type Runtime = {
  url: string;
  appUrl: string;
  /** The public key with which the functions themselves call the project. */
  anonKey: string;
  /** The database, past all row rules and with the schema `private`. */
  sql: Sql;
  /** The service role's. */
  serviceKey: string;
  /** The service role's client, for user administration, storage and broadcasts. It reaches no table. */
  admin: BackendClient;
  ports: Partial<Ports>;
  settings: Settings;
  /** Keeps the runtime from shutting down before the work, which never rejects, has ended. */
  keepAlive(work: Promise<unknown>): void;
};
