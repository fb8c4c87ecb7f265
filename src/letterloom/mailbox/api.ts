import { queryOptions } from "@tanstack/react-query";
import { callApi } from "@/core/backend/callApi";
import { type Row, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { deleteRow } from "@/core/editing/deleteRow";
import type { Edits } from "@/core/editing/draft";
import { saveEdits } from "@/core/editing/saveEdits";

type Account = Row<"user_external_accounts">;
type MailboxFields = Pick<Account, "email_role" | "email_identity_signature">;
export type Mailbox = Awaited<ReturnType<typeof readMailboxes>>[number];

async function readMailboxes(userId: string | null) {
  if (!userId) return [];
  return unwrap(
    supabase
      .from("user_external_accounts")
      .select(
        "id, external_id, external_username, account_email, verified, email_role, email_identity_signature",
      )
      .eq("user_id", userId)
      .eq("platform", "gmail")
      .order("created_at"),
  );
}

export const mailboxesQuery = (userId: string | null) =>
  queryOptions({
    queryKey: ["letterloom", "mailboxes", userId],
    queryFn: () => readMailboxes(userId),
    gcTime: 0,
    // From the phone app, a mailbox is connected in the phone's browser.
    refetchOnWindowFocus: "always",
  });

export const updateMailbox = (id: string, edits: Edits<MailboxFields>) =>
  saveEdits("user_external_accounts", { id }, edits);

export const unbindMailbox = (id: string) => unwrap(deleteRow("user_external_accounts", { id }));

export const startGmailBinding = () => unwrap(callApi("gmail-oauth-start", { origin: location.origin }));

export const finishGmailBinding = (consent: { state: string; code?: string }) =>
  unwrap(callApi("gmail-oauth-callback", consent));
