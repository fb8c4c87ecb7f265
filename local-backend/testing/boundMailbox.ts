import type { Sql } from "postgres";
import { bindMailbox } from "../../supabase/functions/letterloom/mailboxes.ts";
import { allowAccess, gmailStandIn } from "../stand-ins/gmail.ts";

/** Binds a new mailbox of the stand-in to a user of any host, and gives its address. */
export async function bindNewMailbox(sql: Sql, userId: string) {
  const mailbox = `${userId}@gmail.example`;
  const gmail = gmailStandIn(sql, "");
  const grant = await gmail.exchangeCode({ code: await allowAccess(sql, mailbox), returnUrl: "" });
  if (grant) await bindMailbox(sql, gmail, userId, grant);
  return mailbox;
}
