import type { CompanionMessage } from "@/assistant/companion/companionStore";
import { useMyAICompanion } from "@/assistant/companion/MyAICompanionProvider";

/** The home chat's messages. The companion holds them, so they outlast the shell. */
export function useCompanionThread() {
  const { messages, addMessage } = useMyAICompanion();
  return {
    messages,
    say: (from: CompanionMessage["from"], text: string) => addMessage({ from, text, variant: from }),
  };
}
