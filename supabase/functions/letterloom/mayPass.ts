import { Refusal } from "../_shared/Refusal.ts";

const PASSING = ["UPSTREAM_ERROR", "BUDGET_EXHAUSTED"];

/** Whether a later try may succeed where this one failed. */
export const mayPass = (error: unknown) => !(error instanceof Refusal) || PASSING.includes(error.code);
