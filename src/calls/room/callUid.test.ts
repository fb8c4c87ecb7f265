/*
 * Checks that the callee gives way when both numbers end in the same six digits, while the caller
 * keeps 888888.
 */
import { expect, test } from "vitest";
import { callUidOf } from "./callUid";

test("two whose numbers end alike have a uid each in their call", () => {
  const call = {
    caller_id: "ann",
    caller_zumi_number: "21150888888",
    callee_zumi_number: "21151888888",
  };
  expect(callUidOf("ann", call)).toBe(888_888);
  expect(callUidOf("ben", call)).not.toBe(888_888);
});
