import { expect, test } from "vitest";
import { afterChange, EMPTY_SCREEN } from "./screenOwner";

const [ann, ben] = [{ id: "ann" }, { id: "ben" }];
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
  const end = users.reduce((screen, user) => afterChange(screen, user, "/form"), EMPTY_SCREEN);
  expect(end.turn).toBe(turns);
});

test("what an account leaves in another window is out of sight until it signs in again, and gone otherwise", () => {
  const left = afterChange(afterChange(EMPTY_SCREEN, ann, "/form"), null, "/form", true);
  expect(left).toMatchObject({ turn: 1, hidden: 0 });
  expect(afterChange(left, ann, "/form")).toMatchObject({ turn: 0, hidden: null });
  expect(afterChange(left, ben, "/form")).toMatchObject({ turn: 2, hidden: null });
  expect(afterChange(left, null, "/login", true)).toMatchObject({ turn: 1, hidden: null });
});

test("what a visitor writes on the next page after a sign-out stays when they sign in", () => {
  const left = afterChange(afterChange(EMPTY_SCREEN, ann, "/me"), null, "/me");
  const visitor = afterChange(left, null, "/form");
  expect(visitor.turn).toBe(1);
  expect(afterChange(visitor, ben, "/form").turn).toBe(1);
});
