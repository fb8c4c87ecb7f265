import type { ISql } from "postgres";
import type { Ports } from "../../supabase/functions/_shared/ports/ports.ts";

/** Notes what a stand-in was asked. */
export async function record(sql: ISql, port: keyof Ports, request: object) {
  // The cast through text keeps the driver from encoding the string as JSON a second time.
  await sql`insert into stand_ins.records (port, request) values (${port}, ${JSON.stringify(request)}::text::jsonb)`;
}
