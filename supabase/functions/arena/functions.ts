import { arenaContestantByHost, arenaVote } from "./liveVotes.ts";
import { confirmVotePayment, createVotePayment, refundVotePayments } from "./votePayments.ts";

export const arenaFunctions = [
  arenaContestantByHost,
  arenaVote,
  confirmVotePayment,
  createVotePayment,
  refundVotePayments,
];
