import type { Learned } from "./weights.ts";

/** Made by `scripts/learning/keepLearned.ts` wherever it is missing or stale, and not committed. */
export const LEARNED: Learned;
