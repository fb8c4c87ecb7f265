import { z } from "zod";
import { helpInCrisis, IF_IN_DANGER } from "../../_shared/catalogues/crisis.ts";
import { clipText } from "../../_shared/clipText.ts";
import type { Turn } from "../../_shared/ports/languageModel.ts";
import type { Context } from "../../_shared/serverFunction.ts";
import { audioAsBase64 } from "../../_shared/voices.ts";
import { ABOUT_THE_APP } from "./aboutTheApp.ts";

const REMEMBERED_TURNS = 60;
const LONGEST_TURN = 8000;
const LONGEST_SPOKEN_REPLY = 2500;

export const historyInput = z
  .array(z.object({ role: z.enum(["user", "assistant"]), content: z.string() }))
  .default([]);

/** For each model that a person talks with. Left to itself, one answers "I'll remind you at nine", and nobody does. */
export const TALK_RULES =
  `${ABOUT_THE_APP}\n` +
  "Your answers are only words: they set no reminder, and send, book, call, pay or change nothing, now or later. You " +
  "see only the words of this conversation: no picture, file or link that is sent to you, and none of the user's mails, " +
  "money or other chats. So never say what is in these, or that such a thing was done, was not done or will be done: say " +
  `that you can neither do nor see it here. ${IF_IN_DANGER}`;

/** The part of a conversation that the model is shown. */
export function recentTurns(history: Turn[]): Turn[] {
  return history
    .filter(({ content }) => content.trim())
    .slice(-REMEMBERED_TURNS)
    .map(({ role, content }) => ({ role, content: clipText(content, LONGEST_TURN) }));
}

/** The answer to what was said last. Whoever may want to die gets the hotlines, and no model is asked. */
export async function answerTalk(
  port: Context["port"],
  instructions: string,
  turns: Turn[],
): Promise<string> {
  const help = helpInCrisis(turns.at(-1)?.content ?? "");
  const system: Turn = { role: "system", content: `${instructions}\n${TALK_RULES}` };
  return help ?? port("languageModel").complete({ turns: [system, ...turns] });
}

export const clockInput = {
  client_time: z.iso.datetime().optional(),
  client_timezone: z.string().max(64).optional(),
};

export type Clock = { client_time?: string; client_timezone?: string };

/** Tells the model the time on the user's device, when that is known. */
export function localTimeNote({ client_time, client_timezone }: Clock) {
  if (!client_time) return null;
  try {
    const time = new Date(client_time).toLocaleString("en-US", {
      dateStyle: "full",
      timeStyle: "short",
      timeZone: client_timezone ?? "UTC",
    });
    return `The user's local time is ${time}.`;
  } catch {
    // The device names a time zone that is unknown here.
    return null;
  }
}

/** The day on which something was said, if that is over for the user: "tomorrow" has come since. */
export function earlierDay(time: Date, { client_time, client_timezone }: Clock) {
  if (!client_time) return null;
  const dayOf = (instant: Date) =>
    instant.toLocaleDateString("en-US", { dateStyle: "full", timeZone: client_timezone ?? "UTC" });
  try {
    const day = dayOf(time);
    return day === dayOf(new Date(client_time)) ? null : day;
  } catch {
    // As above.
    return null;
  }
}

/** The clients know only two languages, whatever their user speaks. */
export function languageNote(language: "zh" | "en" | undefined) {
  return language
    ? `Answer in the language of the user's message; when unsure, in ${language === "zh" ? "Chinese" : "English"}.`
    : "Unless told otherwise, answer in the user's language.";
}

export type Persona = { bio?: string | null; personality?: string | null };

export const aboutPersona = ({ bio, personality }: Persona = {}) => [
  bio && `About the person you stand for: ${bio}`,
  personality && `Your personality: ${personality}`,
];

export const MY_AI = "You are My AI, the user's personal assistant in the app Zumi Chat.";

export const ON_A_CALL =
  "You are on a voice call. Answer in at most three short spoken sentences, without lists, markup, emoji or links.";

/** The reply as MP3, or null: it is still worth showing when it cannot be spoken. */
export async function trySpeaking(port: Context["port"], text: string, voiceId: string) {
  if (!text || text.length > LONGEST_SPOKEN_REPLY) return null;
  try {
    return await port("speech").speak({ text, voiceId });
  } catch (error) {
    console.warn("[assistant] no speech was made:", String(error));
    return null;
  }
}

/** The same, for a JSON reply. */
export async function spokenForm(port: Context["port"], text: string, voiceId: string) {
  const audio = await trySpeaking(port, text, voiceId);
  return audio ? audioAsBase64(audio).catch(() => undefined) : undefined;
}
