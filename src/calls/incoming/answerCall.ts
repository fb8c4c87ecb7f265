import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { formatZumiNumber } from "@/core/identity/zumiNumber";
import type { Text } from "@/core/language/text";
import { Call } from "../Call";
import { requestMicrophone } from "../requestMicrophone";
import { isRunning } from "../runningCall";
import { acceptCall, isAnsweredHere, readCall } from "../signalling/api";
import { type CallRow, isFinished, toCallMode, toCallVariant } from "../signalling/callRow";
import { texts } from "./texts";

const inBothLanguages = ({ en, zh }: Text) => `${zh} / ${en}`;

const explainMissedRing = (row: CallRow) =>
  toast(inBothLanguages(isFinished(row) ? texts.isOver : texts.answeredElsewhere));

/**
 * For whoever accepts on the phone's own notice, which opens a link. Any page can hold such a link, and the caller
 * knows the call's id. So the app's own ring takes the answer, and here the user only learns why there is none.
 */
export async function lookForRing(callId: string) {
  const { data: row } = await readCall(callId);
  if (row && row.status !== "ringing" && !isRunning(callId)) explainMissedRing(row);
}

/** Takes the microphone and answers. Null, after a toast that says why, when there is no call to open. */
export async function answerCall(callId: string): Promise<Call | null> {
  if (!(await requestMicrophone(inBothLanguages))) return null;

  const { data: row, error } = await acceptCall(callId);
  // The user has called back at the same moment, which answers it too.
  if (isRunning(callId)) return null;
  if (!row) {
    console.warn("[calls/incoming] the call was not answered:", error?.message);
    toast.error(error ? explainFailure(error) : inBothLanguages(texts.missingInfo));
    return null;
  }
  if (!isAnsweredHere(row)) {
    explainMissedRing(row);
    return null;
  }
  return new Call({
    callId,
    mode: toCallMode(row.call_mode),
    callVariant: toCallVariant(row.call_type),
    label: formatZumiNumber(row.caller_zumi_number),
  });
}
