import "./device.ts";
import { expect, test } from "vitest";
import { supabase } from "@/core/backend/client";
import { ensureCreatorMerchant } from "@/mall/shop/api";
import { createUser } from "../../../local-backend/testing/users.ts";

test("screens that race to open a creator's shop all get the same one", async () => {
  const user = await createUser();
  await supabase.auth.setSession(user.session);

  const [first, ...others] = await Promise.all([1, 2, 3].map(() => ensureCreatorMerchant(user.id)));
  expect(first?.business_name).toBe(user.zumiNumber);
  expect(others).toEqual([first, first]);
});
