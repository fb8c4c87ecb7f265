/*
 * Looks two people up while nobody is signed in, then signs in and uses those same results to pay
 * one and befriend the other. The backend's balance and confirmations show whether both deeds
 * arrived.
 */
import "./device.ts";
import { expect, test } from "vitest";
import { supabase } from "@/core/backend/client";
import { findPerson, requestFriendship } from "@/profile/friends/api";
import { transfer } from "@/wallet/transfer/api";
import { balanceOf, createUserWithQuon } from "../../../local-backend/testing/features/money.ts";
import { confirmations } from "../../../local-backend/testing/features/profile.ts";
import { createUser } from "../../../local-backend/testing/users.ts";

test("whom a visitor has found can be paid and befriended once they have signed in", async () => {
  const [user, payee, friend] = await Promise.all([createUserWithQuon(10), createUser(), createUser()]);
  const [foundPayee, foundFriend] = await Promise.all([
    findPerson(payee.zumiNumber, null),
    findPerson(friend.zumiNumber, null),
  ]);
  if (!foundPayee || !foundFriend) throw new Error("Not found");
  // Comes after both searches on purpose: the results are carried over the sign-in and not looked
  // up again, so this fails if they are of use to visitors alone.
  await supabase.auth.setSession(user.session);

  const order = { toZumiNumber: payee.zumiNumber, amount: 4, message: null };
  // The 4 fits into the 10 that the payer was created with.
  await transfer().act({ ...order, verified: { from: user.id, to: foundPayee } }, crypto.randomUUID());
  expect(await balanceOf(payee)).toBe(4);

  await requestFriendship(user.id, foundFriend, "manual");
  expect(await confirmations(user, friend)).toEqual([true, false]);
});
