import "./device.ts";
import { expect, test } from "vitest";
import { ensureCreatorMerchant } from "@/mall/shop/api";
import { signIn } from "./signIn.ts";

test("screens that race to open a creator's shop all get the same one", async () => {
  const user = await signIn();

  const [first, ...others] = await Promise.all([1, 2, 3].map(() => ensureCreatorMerchant(user.id)));
  expect(first?.business_name).toBe(user.zumiNumber);
  expect(others).toEqual([first, first]);
});
