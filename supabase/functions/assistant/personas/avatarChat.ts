import type { Sql } from "postgres";
import { z } from "zod";
import { userFunction } from "../../_shared/serverFunction.ts";
import { ASSISTANT_VOICE_ID } from "../../_shared/voices.ts";
import {
  aboutPersona,
  answerTalk,
  historyInput,
  type Persona,
  recentTurns,
  spokenForm,
} from "./conversation.ts";
import { findSession, keepSession } from "./sessions.ts";

/** By the avatar's own id, or by its contestant's. Another user's persona does not lend its voice. */
async function findPersona(sql: Sql, avatarId: string, userId: string) {
  if (!z.guid().safeParse(avatarId).success) return undefined;
  const [persona] = await sql<(Persona & { voice_id: string | null })[]>`
    select bio, personality, case when owner_type = 'contestant' or owner_id = ${userId} then voice_id end as voice_id
    from public.ai_avatars
    where is_active and (id = ${avatarId} or (owner_type = 'contestant' and owner_id = ${avatarId}))`;
  return persona;
}

function instructions(persona: Persona | undefined) {
  return [
    "You are a friendly AI avatar in the app Zumi Chat. Stay in character, but never claim to be a human.",
    "Answer warmly, in a few sentences, in the user's language.",
    ...aboutPersona(persona),
  ]
    .filter(Boolean)
    .join("\n");
}

/** Answers as a persona; one that is unknown, such as "fallback", is a general one. It stores no thread row. */
export const avatarChat = userFunction({
  name: "avatar-chat",
  input: z.object({
    avatar_id: z.string().min(1).max(100),
    message: z.string().trim().min(1).max(8000),
    history: historyInput,
    session_id: z.guid().nullish(),
  }),
  rateLimit: { calls: 40, seconds: 60 },
  async handle({ input: { avatar_id, message, history, session_id }, port, sql, user }) {
    const persona = await findPersona(sql, avatar_id, user.id);
    const pair = { userId: user.id, avatarId: avatar_id };
    const session = await findSession(sql, pair, session_id);

    const earlier = history.length > 0 ? history : (session?.turns ?? []);
    const turns = recentTurns([...earlier, { role: "user", content: message }]);
    const response = await answerTalk(port, instructions(persona), turns);

    const id = await keepSession(sql, pair, session, [...turns, { role: "assistant", content: response }]);
    const audio_base64 = await spokenForm(port, response, persona?.voice_id ?? ASSISTANT_VOICE_ID);
    return { response, audio_base64, session_id: id };
  },
});
