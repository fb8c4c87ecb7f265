import * as z from "zod/mini";
import { readLocalCache, writeLocalCache } from "@/core/cache/localCache";
import { isBurnMessage } from "@/core/chat/conventions";
import { chatConversationSchema } from "@/core/chat/conversations";
import { chatMessageSchema } from "@/core/chat/messages";
import { memberProfileSchema } from "@/core/chat/people";
import { deviceStore } from "@/platform/deviceStore";
import { type Membership, PAGE_SIZE } from "../api";

const CHAT_DETAIL_CACHE = "chat_detail";

const entrySchema = z.object({
  conv: chatConversationSchema,
  messages: z.array(chatMessageSchema),
  members: z.array(memberProfileSchema),
  clearBefore: z.nullable(z.string()),
});

type ChatDetailCacheEntry = z.infer<typeof entrySchema>;

/** What the device keeps of one member's chat, so that it draws before the backend answers. */
export function deviceCopyOf({ user_id, conversation_id }: Membership) {
  const key = `${user_id}:${conversation_id}`;
  return {
    read: () => readLocalCache(CHAT_DETAIL_CACHE, key, entrySchema),

    write(entry: ChatDetailCacheEntry): void {
      // A burn message must not outlive the screen.
      const messages = entry.messages.filter((row) => !isBurnMessage(row));
      writeLocalCache(CHAT_DETAIL_CACHE, key, { ...entry, messages: messages.slice(-PAGE_SIZE) });
    },

    forget: () => writeLocalCache(CHAT_DETAIL_CACHE, key, null),

    readClearMark: () => deviceStore.get(`chat:clear:${key}`) ?? deviceStore.get(`chat_clear:${key}`),
    writeClearMark: (time: string) => deviceStore.set(`chat_clear:${key}`, time),
  };
}
