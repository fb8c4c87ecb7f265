import type { Sql } from "postgres";

export type SentMessage = {
  port: "mail" | "sms";
  sentAt: Date;
  to: string;
  text: string;
  subject?: string;
  link?: string;
  code?: string;
};

type Row = { port: SentMessage["port"]; created_at: Date; request: Omit<SentMessage, "port" | "sentAt"> };

/** The last hundred mails and text messages, newest first: all of them, or those to one recipient. */
export async function sentMessages(sql: Sql, to?: string): Promise<SentMessage[]> {
  const rows = await sql<Row[]>`
    select port, created_at, request from stand_ins.records
    where port in ('mail', 'sms')
      and ${to ? sql`ltrim(lower(request ->> 'to'), '+') = ltrim(lower(${to}), '+')` : sql`true`}
    order by id desc
    limit 100`;
  return rows.map(({ port, created_at, request }) => ({ ...request, port, sentAt: created_at }));
}
