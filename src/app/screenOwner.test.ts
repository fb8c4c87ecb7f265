/*
 * Checks when `afterChange` begins a new turn, which empties the screen. The cases feed it a
 * series of users and compare the turn reached at the end.
 */
import { expect, test } from "vitest";
import { afterChange, EMPTY_SCREEN } from "./screenOwner";

const [ann, ben] = [{ id: "ann" }, { id: "ben" }];
/**
 * An anonymous user counts as a visitor, with no account recorded.
 */
const guest = { id: "guest", is_anonymous: true };

test.each([
  ["a visitor signs in", [null, ann], 0],
  ["a guest links an account", [guest, { id: "guest" }], 0],
  ["a guest signs in", [guest, ann], 0],
  ["an account signs in again", [ann, null, ann], 0],
  ["another account follows", [ann, null, ben], 1],
  ["another account takes over", [ann, ben], 1],
  ["a guest follows an account", [ann, null, guest], 1],
])("when %s, the screen is emptied as often as it must be", (_, users, turns) => {
  // The path stays "/form", so a sign-out alone only notes where it happened. For ann, null, ben
  // the turn goes 0, 0, 1.
  const end = users.reduce((screen, user) => afterChange(screen, user, "/form"), EMPTY_SCREEN);
  expect(end.turn).toBe(turns);
});

test("what was open is gone once its user has signed out in another window, and what a visitor then writes stays", () => {
  const left = afterChange(afterChange(EMPTY_SCREEN, ann, "/form"), null, "/form", true);
  expect(left.turn).toBe(1);
  // The turn was already spent on leaving, and no account is remembered, so even ann's return adds
  // none.
  for (const next of [ann, ben]) expect(afterChange(left, next, "/form").turn).toBe(1);
});

test("what a visitor writes on the next page after a sign-out stays when they sign in", () => {
  const left = afterChange(afterChange(EMPTY_SCREEN, ann, "/me"), null, "/me");
  // The session ended at "/me", so being at "/form" without a user starts turn 1.
  const visitor = afterChange(left, null, "/form");
  expect(visitor.turn).toBe(1);
  expect(afterChange(visitor, ben, "/form").turn).toBe(1);
});
