/*
 * Turns the raw rows into the values that the hub draws. It has no side effects and accepts
 * undefined rows, so the page can call it on each render without waiting for the query.
 */
import { readCredential } from "@/core/auth/biometricCredential";
import type { IdentityRows } from "./api";

export type StepStatus = "loading" | "done" | "todo" | "review";

type Account = IdentityRows["account"];

function documentStatus(account: Account): StepStatus {
  if (!account) return "loading";
  if (account.kyc_status === "verified") return "done";
  return account.kyc_status === "manual_review" ? "review" : "todo";
}

function advancedStatus(account: Account): StepStatus {
  if (!account) return "loading";
  const { kyc_video_done, kyc_address_done, kyc_assets_done, kyc_interview_done } = account;
  return kyc_video_done && kyc_address_done && kyc_assets_done && kyc_interview_done ? "done" : "todo";
}

export function identityProgress(rows: IdentityRows | undefined) {
  const account = rows?.account ?? null;
  return {
    biometricBound: readCredential(rows?.credential) !== null,
    phoneVerified: account?.phone_verified ?? false,
    phone: account?.phone,
    document: documentStatus(account),
    advanced: advancedStatus(account),
  };
}
