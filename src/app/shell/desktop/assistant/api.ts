import { deviceClock } from "@/assistant/voiceChat/deviceClock";
import { callApi } from "@/core/backend/callApi";

export interface Turn {
  role: "user" | "assistant";
  content: string;
}

interface ChatRequest {
  message: string;
  history: Turn[];
  language: "zh" | "en";
}

/** A plain reply from My AI, outside any stored conversation. Only "chat-completion" serves guests too. */
export function askForReply(name: "my-avatar-chat" | "chat-completion", request: ChatRequest) {
  return callApi(name, { ...request, ...deviceClock() }, { allowAnonymous: name === "chat-completion" });
}
