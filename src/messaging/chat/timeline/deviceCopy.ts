import * as z from "zod/mini";
import { readLocalCache, writeLocalCache } from "@/core/cache/localCache";
import { isBurnMessage, withoutBurnMark } from "@/core/chat/conventions";
import { chatConversationSchema } from "@/core/chat/conversations";
import { type ChatMessage, chatMessageSchema } from "@/core/chat/messages";
import { memberProfileSchema } from "@/core/chat/people";
import { translationsOf, type WrittenText } from "@/core/language/keptTranslations";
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

/** A message as it is translated. */
export const writtenText = ({ id, content }: ChatMessage): WrittenText => ({
  id,
  text: withoutBurnMark(content ?? "").trim(),
});

/** What the device keeps of one member's chat, so that it draws before the backend answers. */
export function deviceCopyOf({ user_id, conversation_id }: Membership) {
  const key = `${user_id}:${conversation_id}`;
  const translations = translationsOf(`chat:${conversation_id}`, user_id);
  return {
    /** They stay and go with the messages. */
    translations,

    read: () => readLocalCache(CHAT_DETAIL_CACHE, key, entrySchema),

    write(entry: ChatDetailCacheEntry): void {
      // A burn message must not outlive the screen.
      const messages = entry.messages.filter((row) => !isBurnMessage(row));
      const newest = messages.slice(-PAGE_SIZE);
      writeLocalCache(CHAT_DETAIL_CACHE, key, { ...entry, messages: newest });
      translations.keepOnly(messages.map(writtenText), newest);
    },

    forget(): void {
      writeLocalCache(CHAT_DETAIL_CACHE, key, null);
      translations.unsave();
    },

    /** The first name is only read: a mark that stands under it still counts. */
    readClearMark: () => deviceStore.get(`chat:clear:${key}`) ?? deviceStore.get(`chat_clear:${key}`),
    writeClearMark: (time: string) => deviceStore.set(`chat_clear:${key}`, time),
  };
}
