import type { ISql } from "postgres";
import type { BackendClient } from "../functions/_shared/clients.ts";
import type { Ports } from "../functions/_shared/ports/ports.ts";
import type { Settings } from "../functions/_shared/settings.ts";

export type SeedContext = {
  /** One transaction, so an interrupted seed leaves none of its rows. */
  sql: ISql;
  /** Works outside that transaction: what a seed does with it must be safe to repeat. */
  admin: BackendClient;
  settings: Settings;
  ports: Ports;
};
