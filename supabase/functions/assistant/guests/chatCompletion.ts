/*
 * Answers one message as My AI, for signed-in users and guests alike. The handler sends users and
 * people in a crisis straight to answer, while other guests pass through asGuestTurn, which counts
 * the turn first. answer builds the prompt, asks through answerTalk, and splits the closing intent
 * tag from the text that is returned.
 */
import { z } from "zod";
import { helpInCrisis } from "../../_shared/catalogues/crisis.ts";
import { LONGEST_COMPANION_TURN } from "../../_shared/catalogues/textLimits.ts";
import { clipText } from "../../_shared/clipText.ts";
import { type Context, publicFunction } from "../../_shared/serverFunction.ts";
import {
  answerTalk,
  clockInput,
  historyInput,
  languageNote,
  localTimeNote,
} from "../personas/conversation.ts";
import { asGuestTurn, guestKey, storeGuestTurn } from "./guestTurns.ts";

const REMEMBERED_TURNS = 20;
/**
 * Matches only at the very end, so a tag in mid-sentence stays in the text. Without the g flag the
 * expression keeps no position between uses, so answer can share it between replace and exec.
 */
const INTENT_TAG = /\s*\[intent:\s*(\w+)\]\s*$/i;

const input = z.object({
  message: z.string().trim().min(1).max(LONGEST_COMPANION_TURN),
  history: historyInput,
  language: z.enum(["zh", "en"]).optional(),
  fingerprint: z.string().length(64).optional().catch(undefined),
  guest_key: guestKey.optional(),
  /** The client's own count, which proves nothing. */
  guest_turn: z.number().optional(),
  ...clockInput,
});

/**
 * A missing tag or an unknown word falls back to "chat" instead of failing the reply.
 */
const intent = z.enum(["chat", "image", "video", "voice", "register"]).catch("chat");

function instructions(request: z.infer<typeof input>) {
  return [
    "You are My AI, the friendly personal assistant in the app Zumi Chat. Answer warmly and concisely.",
    languageNote(request.language),
    localTimeNote(request),
    "If the user wants a picture, a video, a cloned voice or an account, end your answer with " +
      "[intent:image], [intent:video], [intent:voice] or [intent:register].",
  ]
    .filter(Boolean)
    .join("\n");
}

async function answer(port: Context["port"], request: z.infer<typeof input>) {
  const { message, history } = request;
  // The new message must come last, because answerTalk looks for a crisis in the last turn alone.
  const text = await answerTalk(port, instructions(request), [
    ...history
      .slice(-REMEMBERED_TURNS)
      .map(({ role, content }) => ({ role, content: clipText(content, LONGEST_COMPANION_TURN) })),
    { role: "user", content: message },
  ]);
  // "Sure! [intent:Image]" gives the response "Sure!" and the intent "image".
  return {
    response: text.replace(INTENT_TAG, "").trim(),
    intent: intent.parse(INTENT_TAG.exec(text)?.[1]?.toLowerCase()),
  };
}

/** A plain answer from My AI. A guest gets a few, which are kept for a device that sends its key. */
export const chatCompletion = publicFunction({
  name: "chat-completion",
  input,
  rateLimit: { calls: 30, seconds: 60 },
  async handle({ input: request, user, address, sql, port }) {
    // Whoever may want to die is answered also when their turns are used up.
    if (user || helpInCrisis(request.message)) return answer(port, request);

    return asGuestTurn(sql, { fingerprint: request.fingerprint, address }, async () => {
      const reply = await answer(port, request);
      // This is awaited inside the counted work, so when storing fails the guest gets the turn
      // back along with the error.
      if (request.guest_key) await storeGuestTurn(sql, request.guest_key, request.message, reply.response);
      return reply;
    });
  },
});
