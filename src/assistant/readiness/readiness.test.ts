/*
 * Starts from a state in which everything is set, breaks one or two conditions per row and checks
 * the step that is asked for. Rows with two faults pin the priority: no authorization plus a
 * killed wallet gives `create_authorization`.
 */
import { expect, test } from "vitest";
import { readinessOf } from "./readiness";

const ALL_SET = {
  isLoading: false,
  signed: true,
  hasActive: true,
  exists: true,
  isKilled: false,
  isPaused: false,
};

test.each([
  [{}, "ready"],
  [{ isLoading: true, signed: false }, "loading"],
  [{ signed: false, hasActive: false }, "sign_contract"],
  [{ hasActive: false, isKilled: true }, "create_authorization"],
  [{ exists: false }, "topup_wallet"],
  [{ isKilled: true, isPaused: true }, "topup_wallet"],
  [{ isPaused: true }, "resume_wallet"],
])("with %o the next step is %s", (change, nextStep) => {
  // One flat object plays all three roles, so `isLoading: true` makes all three load at once.
  const state = { ...ALL_SET, ...change };
  expect(readinessOf({ contract: state, auth: state, wallet: state })).toMatchObject({
    nextStep,
    ready: nextStep === "ready",
  });
});
