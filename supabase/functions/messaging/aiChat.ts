/*
 * Answers one message in the user's My AI chat. Once membership is proved and the message stored,
 * the first of three outcomes that applies ends the call: a ready help text for a crisis, a
 * recognised request, or an answer from the language model. The crisis check stands first, so that
 * neither the dispatcher nor the model is called for such a message. Both the crisis help and the
 * model's answer can go out as a stream or as one reply.
 */
import { z } from "zod";
import { helpInCrisis } from "../_shared/catalogues/crisis.ts";
import { LONGEST, LONGEST_ANSWER } from "../_shared/catalogues/textLimits.ts";
import { clipText } from "../_shared/clipText.ts";
import type { Turn } from "../_shared/ports/languageModel.ts";
import { Refusal } from "../_shared/Refusal.ts";
import { userFunction } from "../_shared/serverFunction.ts";
import { understand } from "../assistant/dispatch/understand.ts";
import { ABOUT_CARDS, ABOUT_DATES, datedTurns, readChat } from "../assistant/personas/chatMemory.ts";
import { clockInput, languageNote, localTimeNote, TALK_RULES } from "../assistant/personas/conversation.ts";
import { answerAtOnce, streamAnswer } from "./streamAnswer.ts";

/**
 * Without a known time, the note on dates is left out together with the time.
 */
const persona = (language: "en" | "zh", time: string | null): Turn => ({
  role: "system",
  content:
    "You are My AI, the user's personal assistant in the Zumi Chat app. Be warm, brief and practical, and write plain text. " +
    `${languageNote(language)} ${TALK_RULES} ${ABOUT_CARDS} ${time ? `${time} ${ABOUT_DATES}` : ""}`,
});

export const aiChat = userFunction({
  name: "ai-chat",
  input: z.object({
    conversation_id: z.uuid(),
    message: z.string().trim().min(1).max(LONGEST.chat_messages.content),
    /** The message's row, when it is stored already. */
    message_id: z.uuid().optional(),
    language: z.enum(["en", "zh"]).default("en"),
    stream: z.boolean().default(false),
    skip_persist_user: z.boolean().default(false),
    /** From a caller that has not asked the dispatcher: a request is then answered by its result, under this id. */
    dispatch_id: z.uuid().optional(),
    // Sent by every client, but there is only this persona, and only a chat message burns.
    persona_key: z.literal("myai").optional(),
    burn: z.boolean().optional(),
    burn_ttl_seconds: z.number().optional(),
    ...clockInput,
  }),
  rateLimit: { calls: 30, seconds: 60 },
  async handle({ input, user, sql, port, asCaller, afterReply }) {
    const { conversation_id, message, message_id, dispatch_id } = input;
    // This must come before the first store, which inserts whatever conversation id it is given
    // and checks nothing itself.
    const [member] = await sql`
      select from public.chat_members as member join public.chat_conversations as chat on chat.id = member.conversation_id
      where chat.id = ${conversation_id} and chat.kind = 'my_ai' and member.user_id = ${user.id}`;
    if (!member) throw new Refusal("FORBIDDEN", "This is not your My AI conversation.");

    // The rows of both sides carry the user's own id as sender, so only content_type tells an
    // answer or an intent from what the user wrote.
    async function store(content_type: "text" | "ai" | "intent", content: string, metadata = {}) {
      await sql`
        insert into public.chat_messages
        ${sql({ conversation_id, sender_id: user.id, content_type, content, metadata: sql.json(metadata) })}`;
    }

    // Stored before anything is asked of the dispatcher or the model, so the message remains even
    // if one of them fails.
    if (!input.skip_persist_user) await store("text", message);
    const help = helpInCrisis(message);
    const question = { conversation_id, sender_id: user.id, message_id };
    const asCrisis = { crisis_triggered: true } as const;
    if (help && input.stream) return answerAtOnce(help, asCrisis, question, asCaller);
    if (help) {
      await store("ai", help, asCrisis);
      return { data: { reply: help } };
    }

    // Without a dispatch_id nothing is asked here, intent stays undefined, and the message goes on
    // to the model.
    const intent =
      dispatch_id &&
      (await understand({ sql, port }, user.id, message, {
        chatId: conversation_id,
        messageId: message_id,
      }));
    if (intent) {
      // The dispatch_id is written last, so no field of the intent can replace it. The row keeps
      // the whole intent, while the caller gets only its name.
      await store("intent", JSON.stringify({ user_text: message, ...intent, dispatch_id }));
      return { data: { intent: intent.intent } };
    }

    const model = port("languageModel");
    const history = await readChat(sql, user.id, conversation_id, message_id);
    // The message is usually stored already, and must not be asked twice.
    const last = history.at(-1);
    // Only the newest turn is dropped, and only if it is the user's and the same once trimmed: a
    // stored "hi " goes when the message is "hi". An equal message further back stays, as part of
    // the talk.
    if (last?.role === "user" && last.content.trim() === message) history.pop();
    const turns: Turn[] = [
      persona(input.language, localTimeNote(input)),
      ...datedTurns(history, input),
      { role: "user", content: message },
    ];

    if (input.stream) {
      return streamAnswer(model.stream({ turns }), { ...question, turns }, { sql, asCaller, afterReply });
    }
    const reply = clipText(await model.complete({ turns }), LONGEST_ANSWER);
    // An empty answer leaves no row in the chat, but the caller still receives it as an empty
    // reply.
    if (reply) await store("ai", reply);
    return { data: { reply } };
  },
});
