import { failureCode } from "@/core/backend/failureCode";
import { BackendError } from "@/core/backend/outcome";
import { earlierDecisions } from "../texts";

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
