/*
 * Words a failed join: the room's own text where the code has one, otherwise what explainFailure
 * makes of the cause and the session's refusals.
 */
import { explainFailure } from "@/core/backend/explainFailure";
import { pickText } from "@/core/language/text";
import { sessionRefusals } from "../session/texts";
import type { FailureCode } from "./Attendance";
import { failureTexts, textRule } from "./texts";

export function explainJoinFailure({ code, cause }: { code?: FailureCode; cause?: unknown }): string {
  const own = code && failureTexts[code];
  // START_FAILED and JOIN_FAILED are listed with null, so they fall through to the cause just as a
  // missing code does.
  return own ? pickText(own, textRule) : explainFailure(cause, sessionRefusals);
}
