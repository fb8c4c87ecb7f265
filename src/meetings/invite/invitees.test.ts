import { expect, test } from "vitest";
import { listInvitees } from "./invitees";

test("typed numbers come first and once, and what is no number is dropped", () => {
  const typed = "123,45،\u202a٢١١٥٠٠٠٠٠١\u202c；12345678\nZumi:21150000000 1234567890123456";
  expect(listInvitees(typed, ["21150000009", "12345678"])).toEqual(["2115000001", "12345678", "21150000009"]);
});
