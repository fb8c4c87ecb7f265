import { supabase } from "../backend/client";
import type { RefusalWords } from "../backend/explainFailure";
import { failureCode } from "../backend/failureCode";
import { refusal } from "../backend/outcome";
import { leavesOutcomeUnknown } from "../deeds/performDeed";

const approvedByColleague = { en: "A colleague has already approved this.", zh: "同事已批准此项" };
const rejectedByColleague = { en: "A colleague has already rejected this.", zh: "同事已拒绝此项" };

/** Not failures, but what a colleague decided first. */
export const earlierDecisions: RefusalWords = {
  already_approved: approvedByColleague,
  already_active: approvedByColleague,
  already_rejected: rejectedByColleague,
  already_inactive: rejectedByColleague,
  already_escalated: { en: "A colleague has already escalated this.", zh: "同事已上报此项" },
};

/** How the backend refuses to decide something again. */
const TOO_LATE = new Set<string | undefined>(["NO_ROWS", "already_decided"]);

interface Decision {
  table:
    | "enterprise_business_modules"
    | "institutional_kyc_applications"
    | "kyc_review_queue"
    | "number_marketplace"
    | "vip_nominations";
  id: string;
  status: string;
}

/** This page's decisions whose reply was lost. */
const unanswered = new Set<string>();

/**
 * When a colleague was faster, the failure's code names their decision, such as "already_approved". One that was taken
 * although its reply was lost is a success, at once or when it is repeated.
 */
export async function decideOnce({ table, id, status }: Decision, decision: Promise<unknown>): Promise<void> {
  const name = [table, id, status].join();
  try {
    await decision;
  } catch (error) {
    if (leavesOutcomeUnknown(error)) unanswered.add(name);
    else if (!TOO_LATE.has(failureCode(error))) throw error;

    const { data } = await supabase.from(table).select("status").eq("id", id).maybeSingle();
    if (data?.status === status && unanswered.has(name)) return;
    const code = `already_${data?.status}`;
    throw code in earlierDecisions ? refusal(code) : error;
  }
}
