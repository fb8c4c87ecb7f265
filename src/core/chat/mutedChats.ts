import { deviceStore } from "@/platform/deviceStore";

const keyOf = (chatId: string) => `chat:muted:${chatId}`;

/** Whether the user wants to hear nothing of that chat on this device. */
export const isMuted = (chatId: string) => deviceStore.get(keyOf(chatId)) !== null;

export function setMuted(chatId: string, muted: boolean): void {
  if (muted) deviceStore.set(keyOf(chatId), "1");
  else deviceStore.remove(keyOf(chatId));
}
