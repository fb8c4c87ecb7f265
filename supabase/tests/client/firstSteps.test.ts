/*
 * Runs the client's registration and push set-up against the test backend and looks in the
 * database for what they stored. The first test cuts the network during a registration, then
 * repeats it and expects the inviter as referrer. The second starts push while permission is
 * refused, grants it and signs in, after which the device token must belong to that user. What the
 * push plugin answers is steered through the shared `phone` object.
 */
import "./device.ts";
import { expect, test, vi } from "vitest";
import { keepInviteCode, pendingInviteCode } from "@/accounts/register/inviteCode";
import { registerAccount } from "@/accounts/register/registerAccount";
import { repeatRegistration } from "@/accounts/register/repeatRegistration";
import { currentSession } from "@/core/auth/session";
import { initPushNotifications } from "@/core/push/pushNotifications";
import { sql } from "../../../local-backend/testing/backend.ts";
import { createUser } from "../../../local-backend/testing/users.ts";
import { signIn } from "./signIn.ts";

/**
 * Created with `vi.hoisted` because `vi.mock` is moved above the imports, and what its factory
 * refers to has to exist by then.
 */
const phone = vi.hoisted(() => ({
  receive: "denied",
  token: `token-${crypto.randomUUID()}`,
  // Does nothing until the client adds its `registration` listener, which takes this place.
  // `register` hands the token over at once, so a client that registered before listening would
  // lose it.
  onToken: (_registration: { value: string }) => {},
}));
vi.mock("@capacitor/push-notifications", () => ({
  PushNotifications: {
    checkPermissions: async () => ({ receive: phone.receive }),
    requestPermissions: async () => ({ receive: phone.receive }),
    addListener: async (event: string, listener: typeof phone.onToken) => {
      if (event === "registration") phone.onToken = listener;
    },
    register: async () => phone.onToken({ value: phone.token }),
  },
}));
vi.mock("@/platform/secretStore", () => ({ secretStore: { remove: async () => {} } }));

test("a registration that fails on a bad line is repeated at the next start, with its invitation", async () => {
  const [inviter, { id }] = await Promise.all([createUser(), signIn()]);
  const referrers = () => sql`select referrer_id from private.user_referrers where user_id = ${id}`;
  const session = await currentSession();
  if (!session) throw new Error("Nobody is signed in");
  keepInviteCode(inviter.zumiNumber);

  // With fetch rejected, the registration cannot reach the backend. The invitation was kept before
  // this and has to outlive the failure, as the repeat below is not given it again.
  const line = vi.spyOn(globalThis, "fetch").mockRejectedValue(new TypeError("offline"));
  await expect(registerAccount(session.user)).rejects.toThrow();
  line.mockRestore();
  expect(await referrers()).toEqual([]);

  await repeatRegistration();
  expect(await referrers()).toEqual([{ referrer_id: inviter.id }]);
  expect(pendingInviteCode()).toBe("");
});

test("notifications that are allowed after a refusal come from the next sign-in on", async () => {
  await initPushNotifications();
  phone.receive = "granted";
  const { id } = await signIn();
  await expect
    .poll(() => sql`select user_id from device_tokens where token = ${phone.token}`)
    .toEqual([{ user_id: id }]);
});
