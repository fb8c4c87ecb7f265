import { UNSENT_PREFIX } from "@/core/auth/session";
import { isBurnMessage } from "@/core/chat/conventions";
import { deviceStore } from "@/platform/deviceStore";

/** What a user has typed in one chat and not sent yet. It outlives the screen and a restart, but not their signing out; a burn message never does. */
export function unsentTextOf(userId: string, chatKey: string) {
  const storeKey = `${UNSENT_PREFIX}${userId}:${chatKey}`;
  return {
    key: storeKey,
    read: () => deviceStore.get(storeKey) ?? "",
    write(content: string, burn: boolean): void {
      if (content && !isBurnMessage({ burn, content })) deviceStore.set(storeKey, content);
      else deviceStore.remove(storeKey);
    },
  };
}

export type UnsentText = ReturnType<typeof unsentTextOf>;

/** A text that could not be sent goes in front of what has been typed since. */
export const withFailedText = (failed: string, typed: string) => [failed, typed].filter(Boolean).join("\n");
