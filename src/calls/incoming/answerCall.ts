import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { formatZumiNumber } from "@/core/identity/zumiNumber";
import type { Text } from "@/core/language/text";
import type { IncomingCallAction } from "@/platform/appEvents";
import { Call } from "../Call";
import { requestMicrophone } from "../requestMicrophone";
import { isRunning } from "../runningCall";
import { acceptCall, isAnsweredHere } from "../signalling/api";
import { isFinished, toCallMode, toCallVariant, toIncomingCall } from "../signalling/callRow";
import { texts } from "./texts";

const inBothLanguages = ({ en, zh }: Text) => `${zh} / ${en}`;

/**
 * Takes the microphone and answers. What a notice's link says of the call stands in where its row cannot be
 * read. Null, after a toast that says why, when there is no call to open.
 */
export async function answerCall(link: Omit<IncomingCallAction, "action">): Promise<Call | null> {
  if (!(await requestMicrophone(inBothLanguages))) return null;

  const { data: row, error } = await acceptCall(link.callId);
  if (error) console.warn("[calls/incoming] the call was not answered:", error.message);
  // The user has called back at the same moment, which answers it too.
  if (isRunning(link.callId)) return null;
  if (row && !isAnsweredHere(row)) {
    toast(inBothLanguages(isFinished(row) ? texts.isOver : texts.answeredElsewhere));
    return null;
  }
  const call = row && toIncomingCall(row);
  const channel = call?.channelName ?? link.channel;
  if (!channel) {
    toast.error(error ? explainFailure(error) : inBothLanguages(texts.missingInfo));
    return null;
  }

  const callerNumber = call?.callerNumber ?? link.caller;
  return new Call({
    callId: link.callId,
    channel,
    mode: call?.mode ?? toCallMode(link.mode),
    callVariant: toCallVariant(call?.callType ?? link.type),
    label: callerNumber ? formatZumiNumber(callerNumber) : "Zumi Call",
  });
}
