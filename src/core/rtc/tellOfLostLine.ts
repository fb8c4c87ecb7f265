import { toast } from "sonner";
import type { RtcClient } from "@/platform/rtc/port";
import { pickText } from "../language/text";

const TOAST = "line-lost";
const lineLost = {
  en: "Connection lost. No sound or picture gets through until it is back",
  zh: "连接已中断，恢复之前，声音和画面都无法传送",
};

/**
 * Whoever speaks sees their own picture all the while, and would go on talking to nobody. Whoever only listens must not
 * read that they were heard. Returns the way to stop, once the room is left.
 */
export function tellOfLostLine(client: Pick<RtcClient, "on">): () => void {
  let isLost = false;
  function follow(state: string) {
    const wasLost = isLost;
    isLost = state === "RECONNECTING";
    if (isLost) toast.warning(pickText(lineLost), { id: TOAST, duration: Infinity });
    else if (wasLost) toast.dismiss(TOAST);
  }
  client.on("connection-state-change", follow);
  return () => follow("DISCONNECTED");
}
