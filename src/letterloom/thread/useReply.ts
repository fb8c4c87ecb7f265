import { useState } from "react";
import { UNSENT_PREFIX } from "@/core/auth/session";
import type { Row } from "@/core/backend/client";
import { deviceStore } from "@/platform/deviceStore";
import { type Reply, replySchema } from "./api";

/** The answer in the making. What its user has typed outlives the screen and a restart, but not their signing out. */
export function useReply({ user_id, id }: Row<"email_threads">) {
  const storeKey = `${UNSENT_PREFIX}${user_id}:mail:${id}`;
  const [reply, setReply] = useState<Reply | null>(() => deviceStore.getJson(storeKey, replySchema));

  /** Stored at once: an answer that was sent closes the screen. */
  function keepReply(next: Reply | null) {
    setReply(next);
    if (next?.direction === "custom" && next.text.trim()) deviceStore.setJson(storeKey, next);
    else deviceStore.remove(storeKey);
  }
  return { reply, keepReply };
}
