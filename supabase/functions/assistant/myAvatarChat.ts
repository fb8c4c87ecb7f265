import { z } from "zod";
import { type Context, userFunction } from "../_shared/serverFunction.ts";
import { ASSISTANT_VOICE_ID, audioAsBase64 } from "../_shared/voices.ts";

const REMEMBERED_TURNS = 60;
const LONGEST_TURN = 8000;
const LONGEST_SPOKEN_REPLY = 2500;

const input = z.object({
  // The assist bar sends whole transcripts.
  message: z.string().trim().min(1).max(100_000),
  history: z.array(z.object({ role: z.enum(["user", "assistant"]), content: z.string() })).default([]),
  /** "voice" is a call, whose client speaks the reply; "text" is a writing task. Without it, a chat. */
  mode: z.enum(["voice", "text"]).optional(),
  language: z.enum(["zh", "en"]).optional(),
  conversation_id: z.string().nullish(),
  skip_platform_qa: z.boolean().optional(),
  client_time: z.iso.datetime().optional(),
  client_timezone: z.string().max(64).optional(),
});

type Input = z.infer<typeof input>;

const STYLES = {
  chat: "Answer warmly and concisely.",
  voice:
    "You are on a voice call. Answer in at most three short spoken sentences, without lists, markup, emoji or links.",
  text: "You are given a writing task. Return only its result.",
};

const ABOUT_THE_APP =
  "In Zumi Chat people chat, call each other by their 11-digit Zumi number with live translation, " +
  "and pay with the in-app currency Quon. From this conversation you cannot act in the app, so never claim that you did.";

function localTime({ client_time, client_timezone }: Input) {
  if (!client_time) return null;
  try {
    return new Date(client_time).toLocaleString("en-US", {
      dateStyle: "full",
      timeStyle: "short",
      timeZone: client_timezone ?? "UTC",
    });
  } catch {
    // The device names a time zone that is unknown here.
    return null;
  }
}

function instructions(request: Input) {
  const { mode, language, skip_platform_qa } = request;
  const time = localTime(request);
  return [
    "You are My AI, the user's personal assistant in the app Zumi Chat.",
    STYLES[mode ?? "chat"],
    !skip_platform_qa && ABOUT_THE_APP,
    language
      ? `Answer in ${language === "zh" ? "Chinese" : "English"}.`
      : "Unless told otherwise, answer in the user's language.",
    time && `The user's local time is ${time}.`,
  ]
    .filter(Boolean)
    .join("\n");
}

/** A reply is still worth showing when it cannot be spoken. */
async function spokenForm(port: Context["port"], text: string) {
  if (!text || text.length > LONGEST_SPOKEN_REPLY) return undefined;
  try {
    return await audioAsBase64(await port("speech").speak({ text, voiceId: ASSISTANT_VOICE_ID }));
  } catch (error) {
    console.warn("[my-avatar-chat] no speech:", String(error));
    return undefined;
  }
}

/** Answers as My AI. It stores nothing: each caller keeps the exchange in its own way. */
export const myAvatarChat = userFunction({
  name: "my-avatar-chat",
  input,
  rateLimit: { calls: 40, seconds: 60 },
  async handle({ input: request, port }) {
    const history = request.history
      .filter(({ content }) => content.trim())
      .slice(-REMEMBERED_TURNS)
      .map(({ role, content }) => ({ role, content: content.slice(0, LONGEST_TURN) }));
    const response = await port("languageModel").complete({
      turns: [
        { role: "system", content: instructions(request) },
        ...history,
        { role: "user", content: request.message },
      ],
    });

    // Only the chat panel plays a reply's audio; it is the one caller that names a thread (or null) and no mode.
    const wantsAudio = request.mode === undefined && request.conversation_id !== undefined;
    return { response, audio_base64: wantsAudio ? await spokenForm(port, response) : undefined };
  },
});
