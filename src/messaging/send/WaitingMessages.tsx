import { useState } from "react";
import { usePoll } from "@/core/async/poll";
import { useAuthReady } from "@/core/auth/session";
import { chatPath } from "@/core/chat/paths";
import { useNavigate } from "@/ui/frame/useNavigate";
import { outgoingKeys } from "./outgoingKeys";

const RETRY_MS = 30_000;

/** Sends what earlier pages of this device could not, whichever page is open now. */
export function WaitingMessages() {
  const { accountId } = useAuthReady();
  const navigate = useNavigate();
  /** The account whose messages are in the hands of their chats' senders, which go on by themselves. */
  const [seenTo, setSeenTo] = useState<string | null>(null);

  async function handOver() {
    if (accountId && outgoingKeys().length > 0) {
      const { sendWaiting } = await import("./sendWaiting");
      await sendWaiting(accountId, (chatId) => navigate(chatPath(chatId)));
    }
    setSeenTo(accountId);
  }
  usePoll(handOver, accountId === seenTo ? null : RETRY_MS, { immediate: true });
  return null;
}
