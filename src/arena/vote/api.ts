import { queryOptions, skipToken } from "@tanstack/react-query";
import * as z from "zod/mini";
import { getDeviceFingerprint } from "@/accounts/device/fingerprint";
import { callApi, fetchFunction } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { BackendError, unwrap } from "@/core/backend/outcome";
import { COUNT_ONLY } from "@/core/backend/rows";
import { defineDeed } from "@/core/deeds/defineDeed";
import { deviceStore } from "@/platform/deviceStore";
import { randomHex } from "@/platform/text/hex";
import { ARENA_KEY, reloadArena } from "../season/api";

export type PaidVoteType = "normal" | "lucky";

export interface Ballot {
  voterId: string;
  contestId: string;
  contestantId: string;
}

const DEVICE_KEY = "zumi_vote_device_key";

/** Tells this device from others of its make, which share its fingerprint. */
function deviceKey() {
  const key = deviceStore.get(DEVICE_KEY) ?? randomHex(16);
  deviceStore.set(DEVICE_KEY, key);
  return key;
}

/** The backend admits the vote or refuses it, and takes a paid one's amount from its payment. */
export function insertVote(
  { voterId, contestId, contestantId }: Ballot,
  type: PaidVoteType | "free",
  id?: string,
) {
  return unwrap(
    supabase.from("votes").insert({
      id,
      voter_id: voterId,
      contest_id: contestId,
      contestant_id: contestantId,
      vote_type: type,
      device_fingerprint: getDeviceFingerprint(),
      device_key: deviceKey(),
    }),
  );
}

const liveVoteReply = z.union([
  z.object({ success: z.literal(true) }),
  z.object({ success: z.literal(false), error: z.string(), message: z.string() }),
]);

/** A free vote from a live room. A refusal is thrown, such as "FREE_LIMIT_REACHED". */
async function castLiveVote({ contestId, contestantId }: Ballot, roomId: string, idempotency_key: string) {
  const response = await unwrap(
    fetchFunction("arena-vote", {
      body: {
        contest_id: contestId,
        contestant_id: contestantId,
        vote_type: "free",
        source: "live_room",
        source_ref: roomId,
        device_fingerprint: getDeviceFingerprint(),
        idempotency_key,
      },
    }),
  );
  const reply = liveVoteReply.parse(await response.json());
  if (!reply.success) throw new BackendError({ code: reply.error, message: reply.message });
}

interface FreeVote extends Omit<Ballot, "contestantId"> {
  /** The live room in which it was cast, if not on the arena's page. */
  roomId?: string;
}

export const freeVote = defineDeed("free-vote", (contestantId: string) => ({
  subject: contestantId,
  async act({ roomId, ...vote }: FreeVote, key) {
    const ballot = { ...vote, contestantId };
    await (roomId ? castLiveVote(ballot, roomId, key) : insertVote(ballot, "free", key));
  },
  terms: ({ contestId }) => contestId,
  follow: () => void reloadArena(),
}));

export const freeVotesUsedQuery = (userId: string | null) =>
  queryOptions({
    queryKey: [ARENA_KEY, "free_votes_used", userId],
    queryFn: userId
      ? () => unwrap(supabase.rpc("free_votes_used_today", { p_device_fingerprint: getDeviceFingerprint() }))
      : skipToken,
  });

/** Without a `client_secret` the card was charged on an earlier try. */
export const createVotePayment = (contestantId: string, type: PaidVoteType, price: number) =>
  unwrap(
    callApi("create-vote-payment", { candidate_id: contestantId, vote_type: type, expected_price: price }),
  );

export const confirmVotePayment = (paymentId: string) =>
  unwrap(
    callApi(
      "confirm-vote-payment",
      { payment_intent_id: paymentId },
      { schema: z.object({ has_vote: z.boolean(), ticket_number: z.nullable(z.number()) }) },
    ),
  );

export async function claimTicket({ voterId, contestId, contestantId }: Ballot, paymentId: string) {
  const entry = {
    user_id: voterId,
    contest_id: contestId,
    candidate_id: contestantId,
    payment_intent_id: paymentId,
  };
  const ticket = await unwrap(
    supabase.from("lottery_entries").insert(entry).select("ticket_number").single(),
  );
  return ticket.ticket_number ?? 0;
}

/** Only decorates the success card of a vote that is stored, so a failure gives 1. */
export async function countTickets({ voterId, contestId }: Ballot) {
  const { count } = await supabase
    .from("lottery_entries")
    .select("id", COUNT_ONLY)
    .eq("user_id", voterId)
    .eq("contest_id", contestId);
  return count || 1;
}
