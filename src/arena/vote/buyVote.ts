import { currentUserId } from "@/core/auth/session";
import { BackendError } from "@/core/backend/outcome";
import type { CardFields } from "@/platform/cardFields/port";
import { sessionStore } from "@/platform/deviceStore";
import {
  claimTicket,
  confirmVotePayment,
  countTickets,
  createVotePayment,
  insertVote,
  type PaidVoteType,
} from "./api";

export interface VoteOrder {
  contestId: string;
  contestantId: string;
  voteType: PaidVoteType;
  /** What the button shows. The backend charges no other. */
  price: number;
}

export interface LuckyResult {
  ticketNumber: number;
  totalTickets: number;
}

const refusal = (code: string, message = code) => new BackendError({ code, message });

async function charge({ contestantId, voteType, price }: VoteOrder, card: CardFields) {
  const { payment_intent_id, client_secret } = await createVotePayment(contestantId, voteType, price);
  if (client_secret) {
    const outcome = await card.confirm(client_secret);
    if ("declined" in outcome) throw refusal("card_declined", outcome.declined);
    if (outcome.status !== "succeeded") throw refusal("payment_incomplete");
  }
  return payment_intent_id;
}

/**
 * Charges the card, then stores the vote and a lucky one's ticket. A try that broke off goes on where it stopped:
 * the backend hands back a payment that still lacks its rows, and the tab remembers one whose last reply was lost.
 */
export async function buyVote(order: VoteOrder, card: CardFields | null, onCharged: () => void) {
  if (!card) throw refusal("form_loading");
  const voterId = await currentUserId();
  if (!voterId) throw refusal("UNAUTHORIZED");
  const ballot = { ...order, voterId };

  const chargedKey = `zumi_vote_payment:${voterId}:${order.contestantId}:${order.voteType}`;
  const paymentId = sessionStore.get(chargedKey) ?? (await charge(order, card));
  sessionStore.set(chargedKey, paymentId);
  onCharged();

  const stored = await confirmVotePayment(paymentId);
  if (!stored.has_vote) await insertVote(ballot, order.voteType);
  const lucky: LuckyResult | undefined =
    order.voteType === "lucky"
      ? {
          ticketNumber: stored.ticket_number ?? (await claimTicket(ballot, paymentId)),
          totalTickets: await countTickets(ballot),
        }
      : undefined;
  sessionStore.remove(chargedKey);
  return lucky;
}
