import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";

export interface VerifiedRecipient {
  user_id: string;
  zumi_number: string;
  display_name: string | null;
  avatar_url: string | null;
}

export async function findRecipient(zumiNumber: string): Promise<VerifiedRecipient | null> {
  const account = await unwrap(
    supabase.from("users").select("user_id, zumi_number").eq("zumi_number", zumiNumber).maybeSingle(),
  );
  if (!account) return null;

  const profile = await unwrap(
    supabase
      .from("user_profiles")
      .select("display_name, avatar_url")
      .eq("user_id", account.user_id)
      .maybeSingle(),
  );
  return { ...account, display_name: profile?.display_name ?? null, avatar_url: profile?.avatar_url ?? null };
}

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
      p_idempotency_key: `transfer_${from}_${to.user_id}_${key}`,
      p_note: note || undefined,
    }),
  );
}
