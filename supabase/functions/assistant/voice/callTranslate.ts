import type { User } from "@supabase/supabase-js";
import type { Sql } from "postgres";
import { z } from "zod";
import { toBase64 } from "../../_shared/encoding.ts";
import { type Context, userFunction } from "../../_shared/serverFunction.ts";
import { ASSISTANT_VOICE_ID, requireVoice } from "../../_shared/voices.ts";
import {
  aboutPersona,
  answerTalk,
  clockInput,
  localTimeNote,
  MY_AI,
  ON_A_CALL,
  type Persona,
  recentTurns,
  trySpeaking,
} from "../personas/conversation.ts";
import { keepSession, latestSession } from "../personas/sessions.ts";
import { timeGreeting } from "./timeGreeting.ts";

/** The reply's text travels in a header, and gateways refuse long ones. */
const LONGEST_REPLY = 1200;

const language = z.string().min(2).max(10);

const input = z.object({
  message: z.string().trim().min(1).max(2000),
  sourceLang: language,
  targetLang: language,
  voiceId: z.string().max(100).default(ASSISTANT_VOICE_ID),
  mode: z.enum(["translate", "voice_chat", "smart_call", "contestant"]).default("translate"),
  contestantName: z.string().max(200).optional(),
  contestantPersonality: z.string().max(2000).optional(),
  contestantCountry: z.string().max(100).optional(),
  ...clockInput,
});

type Input = z.infer<typeof input>;

async function role(
  sql: Sql,
  { mode, contestantName = "a contestant", contestantCountry, contestantPersonality }: Input,
) {
  if (mode !== "contestant") return [MY_AI];
  // A call gives no more than their name.
  const [persona] = await sql<Persona[]>`
    select avatar.bio, avatar.personality
    from public.ai_avatars as avatar join public.contestants on contestants.id = avatar.owner_id
    where avatar.owner_type = 'contestant' and avatar.is_active and contestants.name = ${contestantName}
    order by contestants.created_at desc limit 1`;
  return [
    `You are the AI avatar of ${contestantName}, talking to a fan in the app Zumi Chat. Never claim to be a human.`,
    contestantCountry && `You come from ${contestantCountry}.`,
    ...aboutPersona({ ...persona, personality: contestantPersonality ?? persona?.personality }),
  ];
}

async function answer(request: Input, { port, sql, user }: Pick<Context, "port" | "sql"> & { user: User }) {
  const { message, mode, sourceLang, targetLang, contestantName = "" } = request;
  const greeting = timeGreeting(message);
  if (greeting) return greeting;
  if (mode === "translate")
    return port("translation").translate({ text: message, from: sourceLang, to: targetLang });

  const instructions = [
    ...(await role(sql, request)),
    ON_A_CALL,
    "Answer in the user's language.",
    localTimeNote(request),
  ];
  // The client sends only what was said last.
  const pair = { userId: user.id, avatarId: `${mode}:${contestantName}` };
  const call = await latestSession(sql, pair);
  const turns = recentTurns([...(call?.turns ?? []), { role: "user", content: message }]);
  const reply = await answerTalk(port, instructions.filter(Boolean).join("\n"), turns);
  await keepSession(sql, pair, call, [...turns, { role: "assistant", content: reply }]);
  return reply;
}

/** One turn of a voice conversation. The body is the spoken reply; "x-translation" is its text, in Base64. */
export const callTranslate = userFunction({
  name: "call-translate",
  input,
  rateLimit: { calls: 60, seconds: 60 },
  async handle({ input: request, port, sql, user }) {
    await requireVoice(sql, user.id, request.voiceId);
    const text = [...(await answer(request, { port, sql, user })).trim()].slice(0, LONGEST_REPLY).join("");
    return new Response(await trySpeaking(port, text, request.voiceId), {
      headers: { "content-type": "audio/mpeg", "x-translation": toBase64(new TextEncoder().encode(text)) },
    });
  },
});
