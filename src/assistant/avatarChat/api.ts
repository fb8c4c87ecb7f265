/*
 * Sends a question to the persona's backend function and defines the query for the user's own
 * avatar. `useMyAvatar` decides which function answers and therefore which context goes along.
 */
import { queryOptions, skipToken } from "@tanstack/react-query";
import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import type { ReplyOf } from "@/core/backend/serverFunctions";
import { deviceClock } from "../voiceChat/deviceClock";

export interface Persona {
  avatarId: string;
  conversationId: string | null;
  /** My AI answers, and requests go through the intent dispatcher first. */
  useMyAvatar: boolean;
}

interface Question {
  message: string;
  history: { role: "user" | "assistant"; content: string }[];
  sessionId?: string | null;
}

/**
 * Both functions' replies are read through this one shape; `session_id` is optional, so callers
 * must cope without it.
 */
type Answer = ReplyOf<"my-avatar-chat"> & { session_id?: string };

/** Null when no reply came. */
export async function askPersona(
  persona: Persona,
  { message, history, sessionId }: Question,
): Promise<Answer | null> {
  // My AI is given the conversation id and the device clock, and `sessionId` is not sent to it.
  // Other personas are given the avatar id and the session instead.
  const { data } = await (persona.useMyAvatar
    ? callApi("my-avatar-chat", {
        message,
        history,
        conversation_id: persona.conversationId,
        ...deviceClock(),
      })
    : callApi("avatar-chat", { avatar_id: persona.avatarId, message, history, session_id: sessionId }));
  return data;
}

/**
 * `maybeSingle` makes a user without an avatar an empty result, not an error.
 */
function readOwnAvatar(userId: string) {
  return unwrap(
    supabase.from("ai_avatars").select("id").eq("owner_type", "user").eq("owner_id", userId).maybeSingle(),
  );
}

/**
 * Without a user id the query does not run. With one, the result never goes stale by age, so a
 * changed avatar shows only after an explicit refetch or invalidation.
 */
export const ownAvatarQuery = (userId: string | undefined) =>
  queryOptions({
    queryKey: ["own_ai_avatar", userId],
    queryFn: userId ? () => readOwnAvatar(userId) : skipToken,
    staleTime: Number.POSITIVE_INFINITY,
  });
