import { arenaContestantByHost, arenaVote } from "./liveVotes.ts";
import { confirmVotePayment, createVotePayment } from "./votePayments.ts";

export const arenaFunctions = [arenaContestantByHost, arenaVote, confirmVotePayment, createVotePayment];
