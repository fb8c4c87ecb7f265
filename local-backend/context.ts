import type { IncomingMessage } from "node:http";
import type { Duplex } from "node:stream";
import type { Hono } from "hono";
import type { Sql } from "postgres";
import type { Ports } from "../supabase/functions/_shared/ports/ports.ts";
import type { Settings } from "../supabase/functions/_shared/settings.ts";
import type { Tokens } from "./tokens.ts";

/** What the host hands to each of its services. */
export type HostContext = {
  /** Connected as the owner of the database, whom no row rule binds. */
  sql: Sql;
  databaseUrl: string;
  url: string;
  appUrl: string;
  anonKey: string;
  serviceKey: string;
  dataDir: string;
  tokens: Tokens;
  ports: Ports;
  settings: Settings;
  /** Its sources may be edited while it runs. */
  isDeveloped: boolean;
};

export type Service = {
  routes: Hono;
  /** Takes over a WebSocket request below the service's path. */
  upgrade?(request: IncomingMessage, socket: Duplex, head: Buffer): void;
  stop?(): Promise<void>;
};
