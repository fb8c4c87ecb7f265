/*
 * Gathers the pageant endpoints into one list, which the router spreads into its table.
 */
import { publicContestant, registerContestant } from "./contestants.ts";
import { ingestKnowledge } from "./knowledge.ts";

export const pageantFunctions = [ingestKnowledge, publicContestant, registerContestant];
