import { expect, test } from "vitest";
import { readRoomAccount, writeRoomAccount } from "./roomAccount.ts";

test.each([
  ["Ann", "Ann"],
  ["", ""],
  ["王小明 👩‍👩‍👧?>~", "王小明 👩‍👩‍👧?>~"],
  ["长".repeat(100), "长".repeat(56)],
])("the media service takes the name %s, cut between two characters", (name, told) => {
  const account = writeRoomAccount({ uid: 2_147_483_647, person: 2_147_483_646, name });
  expect(account).toMatch(/^[\w.-]{1,255}$/);
  expect(readRoomAccount(account)).toEqual({ uid: 2_147_483_647, person: 2_147_483_646, name: told });
});
