import type { RefusalWords } from "../backend/explainFailure";
import { failureCode } from "../backend/failureCode";
import { BackendError } from "../backend/outcome";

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

/** When a colleague was faster, the failure's code names their decision, such as "already_approved". */
export async function decideOnce<Result>(
  decision: Promise<Result>,
  readStatus: () => PromiseLike<{ data: { status: string } | null }>,
): Promise<Result> {
  try {
    return await decision;
  } catch (error) {
    if (!TOO_LATE.has(failureCode(error))) throw error;
    const code = `already_${(await readStatus()).data?.status}`;
    throw code in earlierDecisions ? new BackendError({ code, message: "" }) : error;
  }
}
