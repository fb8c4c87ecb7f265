import { useNavigate } from "react-router";
import { toast } from "sonner";
import { openMyAIChat } from "@/core/chat/myAIChat";
import type { AIThread } from "./aiThread";

/** What the messages page needs of the assistant's thread store. */
export interface AIThreads {
  conversations: readonly AIThread[];
  loading: boolean;
  findOrCreateThread(type: string, title: string, contestantId: string | null): Promise<string | null>;
  markRead(threadId: string): unknown;
  deleteThread(threadId: string): PromiseLike<{ error: { message: string } | null }>;
}

/**
 * The place for the assistant's `useConversations`. Until threads are stored there are none, and asking
 * for the My AI thread opens the My AI chat.
 */
export function useAIThreads(): AIThreads {
  const navigate = useNavigate();
  return {
    conversations: [],
    loading: false,
    async findOrCreateThread(type) {
      if (type === "my_ai") await openMyAIChat(navigate).catch((error: Error) => toast.error(error.message));
      return null;
    },
    markRead() {},
    deleteThread: async () => ({ error: { message: "No such thread" } }),
  };
}
