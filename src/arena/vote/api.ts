/*
 * Casts free and paid votes and counts the free ones used. A free vote is inserted as a row or,
 * from a live room, sent to a server function. A paid vote creates a payment, has the card
 * confirmed if a client secret comes back, and then asks the backend to confirm the payment. Both
 * deeds pass their key to the backend and reload the arena in their follow step.
 */
import { queryOptions, skipToken } from "@tanstack/react-query";
import * as z from "zod/mini";
import { getDeviceFingerprint } from "@/accounts/device/fingerprint";
import { currentUserId } from "@/core/auth/session";
import { callApi, fetchFunction } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { refusal, unwrap } from "@/core/backend/outcome";
import type { ReplyOf } from "@/core/backend/serverFunctions";
import { defineDeed } from "@/core/deeds/defineDeed";
import type { CardFields } from "@/platform/cardFields/port";
import { deviceStore } from "@/platform/deviceStore";
import { randomHex } from "@/platform/text/hex";
import { ARENA_KEY, reloadArena } from "../season/api";

export type PaidVoteType = "normal" | "lucky";

interface Ballot {
  contestId: string;
  contestantId: string;
}

const DEVICE_KEY = "zumi_vote_device_key";

/** Tells this device from others of its make, which share its fingerprint. */
function deviceKey() {
  // A stored key wins, and a new one is made only when there is none, so the key stays the same
  // for as long as the store keeps it.
  const key = deviceStore.get(DEVICE_KEY) ?? randomHex(16);
  deviceStore.set(DEVICE_KEY, key);
  return key;
}

/**
 * The deed's key becomes the row's id, so a repeat under the same key carries the same id.
 */
async function insertFreeVote({ contestId, contestantId }: Ballot, id: string) {
  const voterId = await currentUserId();
  if (!voterId) throw refusal("UNAUTHORIZED");
  return unwrap(
    supabase.from("votes").insert({
      id,
      voter_id: voterId,
      contest_id: contestId,
      contestant_id: contestantId,
      vote_type: "free",
      device_fingerprint: getDeviceFingerprint(),
      device_key: deviceKey(),
    }),
  );
}

/**
 * A refusal must bring both a code and a message. A reply of neither shape makes parse throw.
 */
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
        device_key: deviceKey(),
        idempotency_key,
      },
    }),
  );
  // A reply that got past unwrap can still say no in its body, so success has to be checked here
  // as well.
  const reply = liveVoteReply.parse(await response.json());
  if (!reply.success) throw refusal(reply.error, reply.message);
}

interface FreeVote {
  contestId: string;
  /** The live room in which it was cast, if not on the arena's page. */
  roomId?: string;
}

export const freeVote = defineDeed("free-vote", (contestantId: string) => ({
  subject: contestantId,
  async act({ contestId, roomId }: FreeVote, key) {
    const ballot = { contestId, contestantId };
    // The room alone decides the way: with a roomId the server function is called, without one the
    // row is inserted directly.
    await (roomId ? castLiveVote(ballot, roomId, key) : insertFreeVote(ballot, key));
  },
  terms: ({ contestId }) => contestId,
  follow: () => void reloadArena(),
}));

/**
 * Without a user the query does not run. The user's id is in the key, so one account's count is
 * not shown to another.
 */
export const freeVotesUsedQuery = (userId: string | null) =>
  queryOptions({
    queryKey: [ARENA_KEY, "free_votes_used", userId],
    queryFn: userId
      ? () => unwrap(supabase.rpc("free_votes_used_today", { p_device_fingerprint: getDeviceFingerprint() }))
      : skipToken,
  });

interface PaidVote {
  contestantId: string;
  contestantName: string;
  voteType: PaidVoteType;
  /** What the button shows. The backend charges no other. */
  price: number;
  currency: string;
}

/**
 * Returns only when the card's payment has succeeded; every other outcome is thrown as a refusal,
 * so the confirm step after it is not reached.
 */
async function charge(card: CardFields | undefined, clientSecret: string) {
  // Checked only when there is something to charge, so a payment already made can be confirmed
  // without the form.
  if (!card) throw refusal("form_loading");
  const outcome = await card.confirm(clientSecret);
  if ("declined" in outcome) throw refusal("card_declined", outcome.declined);
  // The bank may still charge it.
  if (outcome.status === "processing") throw refusal("UPSTREAM_ERROR");
  if (outcome.status !== "succeeded") throw refusal("payment_incomplete");
}

/** Gives a lucky vote's ticket, and how many the voter has in this contest. */
export const paidVote = defineDeed("paid-vote", () => ({
  async act({ contestantId, voteType, price, currency }: PaidVote, idempotency_key, card?: CardFields) {
    const { payment_intent_id, client_secret } = await unwrap(
      callApi("create-vote-payment", {
        candidate_id: contestantId,
        vote_type: voteType,
        expected_price: price,
        expected_currency: currency,
        idempotency_key,
      }),
    );
    // Without the secret, the card was charged on an earlier try.
    if (client_secret) await charge(card, client_secret);
    // Reached with the payment made, either just now or on an earlier try, so from here on the
    // card is not needed.
    const device_fingerprint = getDeviceFingerprint();
    const body = { payment_intent_id, device_fingerprint };
    return (await unwrap(callApi("confirm-vote-payment", body))).ticket;
  },
  follow: () => void reloadArena(),
}));

/**
 * The reply's ticket may be empty, and this type leaves that out. Users of it add null back where
 * a vote may have no ticket.
 */
export type LuckyTicket = NonNullable<ReplyOf<"confirm-vote-payment">["ticket"]>;
