import * as z from "zod/mini";
import { takeFromLastPage } from "@/platform/betweenPages";
import { deviceStore } from "@/platform/deviceStore";
import { type Observable, observable } from "../async/observable";
import { currentUserId } from "../auth/session";
import { supabase } from "../backend/client";
import { UNIQUE_VIOLATION } from "../backend/failureCode";
import { BackendError, refusal, unwrap } from "../backend/outcome";

/** Another tab or device may have made the same row a moment earlier, which serves as well. */
async function insertOnce(insert: PromiseLike<{ error: { code: string; message: string } | null }>) {
  const { error } = await insert;
  if (error && error.code !== UNIQUE_VIOLATION) throw new BackendError(error);
}

const selectChatOf = (userId: string) =>
  supabase.from("chat_conversations").select("id, member_count").eq("created_by", userId).eq("kind", "my_ai");

async function createChat(userId: string, title: string) {
  await insertOnce(
    supabase
      .from("chat_conversations")
      .insert({ id: crypto.randomUUID(), type: "direct", kind: "my_ai", title, created_by: userId }),
  );
  return unwrap(selectChatOf(userId).single());
}

/** The id of the user's one My AI chat, with the user in it. Throws the backend's error. */
export async function findOrCreateMyAIChat(userId: string, title = "My AI"): Promise<string> {
  const storeKey = `myai_chat_conversation_id:${userId}`;
  const found = await selectChatOf(userId).maybeSingle();

  // A stored id may be stale, so it serves only when the backend cannot be asked: offline, the chat
  // still opens from the device's cache.
  const storedId = z.uuid().safeParse(deviceStore.get(storeKey)).data;
  if (found.error && storedId) return storedId;

  const chat = found.data ?? (await createChat(userId, title));
  if (chat.member_count === 0) {
    await insertOnce(
      supabase
        .from("chat_members")
        .insert({ conversation_id: chat.id, user_id: userId, role: "owner", is_ai: false }),
    );
  }
  deviceStore.set(storeKey, chat.id);
  return chat.id;
}

const handOverSchema = z.object({
  chatId: z.string(),
  /** Sent as if the user had typed it. */
  text: z.optional(z.string()),
  /** What My AI says first. */
  opening: z.optional(z.string()),
  /** The kind of post that the opening asks about. */
  writes: z.optional(z.string()),
  /** The creation task that begins. */
  task: z.optional(z.enum(["video", "livestream", "moments"])),
});

export type HandOver = z.infer<typeof handOverSchema>;

/**
 * What the chat screen does first. It is kept out of the address, so that no link can speak for the user or for My AI, and
 * outlives a full load of the chat's page.
 */
export const waitingHandOver: Observable<HandOver | null> = observable(
  takeFromLastPage("waiting_hand_over", handOverSchema, () => waitingHandOver.get()),
);

/**
 * Opens the My AI chat and gives its id. A first text is sent there as if the user had typed it.
 * Throws "AUTH_REQUIRED" when nobody is signed in.
 */
export async function openMyAIChat(navigate: (path: string) => unknown, firstText?: string): Promise<string> {
  const userId = await currentUserId();
  if (!userId) throw refusal("AUTH_REQUIRED");

  const id = await findOrCreateMyAIChat(userId);
  navigate(window.location.pathname.startsWith("/home") ? `/home/messages/chat/${id}` : `/chat/${id}`);

  const text = firstText?.trim();
  if (text) waitingHandOver.set({ chatId: id, text });
  return id;
}
