import { useEffect, useState } from "react";
import { createSpeechOutput } from "@/core/voice/speechOutput";
import { createSpeechRecognizer } from "@/core/voice/speechRecognizer";
import { startTone } from "@/platform/audio/tone";
import { AICall, OPENING_VIEW } from "./AICall";
import { createCallLog, requestAIReply } from "./api";
import { CallMicrophone } from "./CallMicrophone";
import { Conversation } from "./Conversation";
import { pickAICallGreeting } from "./greetings/pickGreeting";

/** One stroke of a telephone's dial tone. */
function playConnectBeep(durationMs = 800): void {
  const stop = startTone({ frequencies: [350, 440], onSeconds: durationMs / 1000, offSeconds: 2 });
  setTimeout(stop, durationMs + 100);
}

function placeCall(log: ReturnType<typeof createCallLog>) {
  playConnectBeep();
  log.prepare();
  return new AICall({
    conversation: new Conversation({
      ask: (message, history) => requestAIReply(message, history, log.chatId()),
      pickGreeting: pickAICallGreeting,
      log: log.logAICallTurn,
    }),
    microphone: new CallMicrophone(),
    voice: createSpeechOutput(),
    createRecognizer: createSpeechRecognizer,
  });
}

/** A call that lasts as long as its screen. */
export function useAICall(chatTitle: string) {
  const [log] = useState(() => createCallLog(chatTitle));
  const [call, setCall] = useState<AICall>();
  const [view, setView] = useState(OPENING_VIEW);

  useEffect(() => {
    const placed = placeCall(log);
    const unsubscribe = placed.view.subscribe(() => setView(placed.view.get()));
    setCall(placed);
    return () => {
      unsubscribe();
      placed.end();
    };
  }, [log]);

  return { call, view, chatId: log.chatId };
}
