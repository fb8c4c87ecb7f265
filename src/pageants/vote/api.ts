/*
 * Casts a vote for a contestant as an insert into `votes`, and asks the backend which vote
 * packages an event offers. A caller gives `pageantVote` the contestant and later the order; the
 * deed passes the order and its key on to `castVote`, and `follow` reloads the contestant queries.
 */
import { queryOptions } from "@tanstack/react-query";
import { getDeviceFingerprint } from "@/accounts/device/fingerprint";
import { type Row, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { reloadQueries } from "@/core/backend/queryClient";
import { defineDeed } from "@/core/deeds/defineDeed";
import type { Text } from "@/core/language/text";
import { PAGEANT_KEY } from "../events/api";

export type Candidate = Pick<
  Row<"pageant_contestants">,
  "id" | "event_id" | "display_name" | "contestant_number"
>;

/** The terms that the voter was shown. The backend refuses them unless they are its own. */
export interface Cast {
  vote_type: "free" | "paid" | "package" | "lottery";
  vote_count: number;
  paid_quon: number;
  test_mode: boolean;
  package_id?: string;
}

interface PageantVote {
  voterId: string;
  cast: Cast;
  /** What to tell the voter. */
  success: Text;
}

/**
 * The deed's key becomes the row's id, so the id is settled before the insert and not by the
 * database. `amount` repeats `vote_count`: a cast of 5 votes stores 5 in both.
 */
async function castVote(contestant: Candidate, { voterId, cast }: PageantVote, key: string) {
  const row = {
    ...cast,
    id: key,
    amount: cast.vote_count,
    amount_paid: 0,
    status: "valid",
    voter_id: voterId,
    contestant_id: contestant.id,
    event_id: contestant.event_id,
    // Its time zone says when the voter's day begins.
    device_fingerprint: getDeviceFingerprint(),
  };
  await unwrap(supabase.from("votes").insert(row));
}

export const pageantVote = defineDeed("pageant-vote", (contestant: Candidate) => ({
  subject: contestant.id,
  act: (order: PageantVote, key) => castVote(contestant, order, key),
  // The voter's id and the success text stay out of the terms.
  terms: ({ cast }) => cast,
  follow: () => void reloadQueries([PAGEANT_KEY, "contestant"]),
}));

export const votePackagesQuery = (eventId: string) =>
  queryOptions({
    queryKey: [PAGEANT_KEY, "packages", eventId],
    queryFn: () => unwrap(supabase.rpc("offered_vote_packages", { p_event_id: eventId })),
  });
