import { z } from "zod";
import { publicFunction } from "../_shared/serverFunction.ts";
import { findAccount } from "./findAccount.ts";

export const resolveLoginIdentifier = publicFunction({
  name: "resolve-login-identifier",
  input: z.object({ identifier: z.string().max(320) }),
  // The reply is someone's address, and Zumi numbers are easy to count through.
  rateLimit: { calls: 20, seconds: 600 },
  async handle(call) {
    const account = await findAccount(call, call.input.identifier);
    return { data: { email: account?.email ?? null } };
  },
});
