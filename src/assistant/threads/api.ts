import { type Row, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { deleteRow } from "@/core/editing/deleteRow";
import { readPeople } from "@/core/identity/people";

export const PAGE_SIZE = 200;

const THREAD_TYPE_COLOURS = new Map([
  ["my_ai", "#22c55e"],
  ["voice_chat", "#22c55e"],
  ["ai_call", "#8b5cf6"],
  ["contestant_ai", "#3b82f6"],
  ["user_chat", "#6b7280"],
  ["ai_video_studio", "#3b82f6"],
]);

const threads = () => supabase.from("conversations");

/** The thread of a translated call goes by the other person's name. */
export async function listThreads(userId: string) {
  const rows = await unwrap(
    threads().select().eq("user_id", userId).order("last_message_at", { ascending: false }),
  );
  const peers = await readPeople(rows.flatMap(({ peer_id }) => peer_id ?? []));
  return rows.map((thread) => {
    const peer = peers.get(thread.peer_id ?? "");
    return { ...thread, title: peer?.display_name || peer?.zumi_number || thread.title };
  });
}

async function findThread(userId: string, type: string, contestantId: string | null) {
  const ofType = threads().select("id").eq("user_id", userId).eq("type", type);
  const match = contestantId ? ofType.eq("contestant_id", contestantId) : ofType.is("contestant_id", null);
  const { data } = await match.order("last_message_at", { ascending: false }).limit(1);
  return data?.[0]?.id ?? null;
}

/** The id of the user's thread of that type (and contestant); null when there is none and none can be made. */
export async function ensureThread(userId: string, type: string, title: string, contestantId: string | null) {
  const contestant_id = (type === "contestant_ai" && contestantId) || null;
  const found = await findThread(userId, type, contestant_id);
  if (found) return found;

  const { data } = await threads()
    .insert({ user_id: userId, type, title, color: THREAD_TYPE_COLOURS.get(type), contestant_id })
    .select("id")
    .single();
  // Another tab may have been quicker.
  return data?.id ?? findThread(userId, type, contestant_id);
}

export type ThreadChange = Partial<
  Pick<Row<"conversations">, "last_message" | "last_message_at" | "unread_count">
>;

export function updateThread(threadId: string, change: ThreadChange) {
  return threads().update(change).eq("id", threadId);
}

export const removeThread = (threadId: string) => deleteRow("conversations", { id: threadId });

/** The newest page of messages no later than `until`, newest first. */
export function readMessagePage(threadId: string, until?: string) {
  const ofThread = supabase.from("conversation_messages").select().eq("conversation_id", threadId);
  const page = until ? ofThread.lte("created_at", until) : ofThread;
  return unwrap(page.order("created_at", { ascending: false }).limit(PAGE_SIZE));
}

/** A trigger makes the message its thread's preview. */
export function insertMessage({
  conversation_id,
  user_id,
  role,
  content,
  audio_url,
}: Row<"conversation_messages">) {
  return supabase
    .from("conversation_messages")
    .insert({ conversation_id, user_id, role, content, audio_url })
    .select()
    .single();
}
