import { expect, test } from "vitest";
import { listInvitees, listMisspelt } from "./invitees";

test("typed numbers come first and once, and what is no number is dropped", () => {
  const typed = "123,45،\u202a٢١١٥٠٠٠٠٠١\u202c；12345678\nZumi:21150000003 1234567890123456";
  expect(listInvitees(typed, ["21150000009", "12345678"])).toEqual([
    "2115000001",
    "12345678",
    "21150000003",
    "21150000009",
  ]);
});

test("a number that is written otherwise is told, and no name or place in a list", () => {
  const typed = "1. Ben 21150000001\n2. Cat 21150 000027, Zumi:2115000000300000 12345678";
  expect(listMisspelt(typed)).toEqual(["21150", "000027", "2115000000300000"]);
});
