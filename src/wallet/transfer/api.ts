import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import type { FoundUser } from "@/core/identity/findByNumber";

/** The user whom "Verify" found. A payment goes to this account, whoever holds the number by then. */
export type VerifiedRecipient = FoundUser;

interface DirectTransfer {
  from: string;
  to: VerifiedRecipient;
  amount: number;
  note: string;
}

export function sendQuon({ from, to, amount, note }: DirectTransfer, key: string) {
  return unwrap(
    supabase.rpc("transfer_quon_atomic", {
      p_from_user_id: from,
      p_to_user_id: to.user_id,
      p_amount: amount,
      p_idempotency_key: key,
      p_note: note || undefined,
    }),
  );
}
