import { supabase } from "@/core/backend/client";
import { callMoneyAction } from "@/core/backend/moneyAction";
import { unwrap } from "@/core/backend/outcome";
import { textForms } from "@/core/chat/conventions";
import { defineDeed } from "@/core/deeds/defineDeed";
import type { FoundUser } from "@/core/identity/findByNumber";
import { reachFound } from "@/core/identity/reachFound";
import { postMoneyCard } from "./postMoneyCard";

/** The user whom "Verify" found. A payment goes to this account, whoever holds the number by then. */
export type VerifiedRecipient = FoundUser;

export interface MoneyOrder {
  toZumiNumber: string;
  amount: number;
  message: string | null;
  /** The chat in which it was begun, and which gets its card. */
  chatId?: string;
}

interface TransferOrder extends MoneyOrder {
  /** In place of a code. */
  verified?: { from: string; to: VerifiedRecipient };
}

const termsOf = ({ toZumiNumber, amount, message }: MoneyOrder) => [toZumiNumber, amount, message];

/** Without a code it only finds what was sent under this key. */
async function confirmTransfer(key: string, token = "") {
  return (await callMoneyAction("myai-action-confirm", { token, idempotency_key: key })).result.transfer_id;
}

/** Gives the transfer's id, whichever way it went. */
export const transfer = defineDeed("transfer", () => ({
  act: ({ verified, amount, message }: TransferOrder, key, code?: string) =>
    verified
      ? reachFound(verified.to, () =>
          unwrap(
            supabase.rpc("transfer_quon_atomic", {
              p_from_user_id: verified.from,
              p_to_user_id: verified.to.user_id,
              p_amount: amount,
              p_idempotency_key: key,
              p_note: message ?? undefined,
            }),
          ),
        )
      : confirmTransfer(key, code),
  terms: termsOf,
  follow: (id, { chatId }) => chatId && postMoneyCard(id, textForms.transfer(id), chatId),
}));

export const redPacket = defineDeed("red-packet", () => ({
  act: (_order: MoneyOrder, key, code?: string) => confirmTransfer(key, code),
  terms: termsOf,
  follow: (id, { chatId }) => chatId && postMoneyCard(id, textForms.redPacket(id), chatId),
}));
