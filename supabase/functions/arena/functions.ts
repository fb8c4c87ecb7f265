import { arenaContestantByHost, arenaVote } from "./liveVotes.ts";
import { confirmVotePayment, createVotePayment, settleVotePayments } from "./votePayments.ts";

export const arenaFunctions = [
  arenaContestantByHost,
  arenaVote,
  confirmVotePayment,
  createVotePayment,
  settleVotePayments,
];
