import type { Sql } from "postgres";
import type { BackendClient } from "../functions/_shared/clients.ts";
import type { Ports } from "../functions/_shared/ports/ports.ts";
import type { Settings } from "../functions/_shared/settings.ts";

export type SeedContext = { sql: Sql; admin: BackendClient; settings: Settings; ports: Ports };
