import { z } from "zod";
import { askForText } from "../_shared/askForText.ts";
import { clipText } from "../_shared/clipText.ts";
import type { Turn } from "../_shared/ports/languageModel.ts";
import { Refusal } from "../_shared/Refusal.ts";
import { type Context, userFunction } from "../_shared/serverFunction.ts";
import { ASSISTANT_VOICE_ID } from "../_shared/voices.ts";
import { ABOUT_CARDS, ABOUT_DATES, datedTurns, readChat } from "./personas/chatMemory.ts";
import {
  answerTalk,
  clockInput,
  historyInput,
  languageNote,
  localTimeNote,
  MY_AI,
  ON_A_CALL,
  recentTurns,
  spokenForm,
} from "./personas/conversation.ts";

/** In a call, whose user waits for each answer, My AI remembers its chat only roughly. */
const REMEMBERED_LINES = 40;
const LONGEST_LINE = 200;

const input = z.object({
  // The assist bar sends whole transcripts.
  message: z.string().trim().min(1).max(100_000),
  history: historyInput,
  /** "voice" is a call, whose client speaks the reply; "text" is a writing task. Without it, a chat. */
  mode: z.enum(["voice", "text"]).optional(),
  language: z.enum(["zh", "en"]).optional(),
  /** For a call, the chat with My AI. */
  conversation_id: z.guid().nullish().catch(null),
  /** From writing tasks, which are told nothing of the app anyway. */
  skip_platform_qa: z.boolean().optional(),
  ...clockInput,
});

type Input = z.infer<typeof input>;

const STYLES = {
  chat: "Answer warmly and concisely.",
  voice: ON_A_CALL,
  text:
    "You are given a writing task. In a conversation, the messages of each day stand below its date in brackets, so a " +
    "“tomorrow” among them may be today, or over.",
};

function instructions(request: Input) {
  const { mode, language } = request;
  const aboutChat = mode === "voice" && `${ABOUT_CARDS} ${ABOUT_DATES}`;
  return [MY_AI, STYLES[mode ?? "chat"], languageNote(language), localTimeNote(request), aboutChat]
    .filter(Boolean)
    .join("\n");
}

/** What stood in the chat before the call. What is said in the call comes with the request, and is written there too. */
async function saidBefore(sql: Context["sql"], userId: string, request: Input) {
  const { mode, conversation_id, history, message } = request;
  if (mode !== "voice" || !conversation_id) return [];
  const inCall = new Set([message, ...history.map(({ content }) => content.trim())]);
  const said = await readChat(sql, userId, conversation_id);
  return datedTurns(
    said
      .filter(({ content }) => !inCall.has(content.trim()))
      .slice(-REMEMBERED_LINES)
      .map((turn) => ({ ...turn, content: clipText(turn.content, LONGEST_LINE) })),
    request,
  );
}

/** Answers as My AI. It stores nothing: each caller keeps the exchange in its own way. */
export const myAvatarChat = userFunction({
  name: "my-avatar-chat",
  input,
  rateLimit: { calls: 40, seconds: 60 },
  async handle({ input: request, port, sql, user }) {
    const before = await saidBefore(sql, user.id, request);
    const turns: Turn[] = [
      ...before,
      ...recentTurns(request.history),
      { role: "user", content: request.message },
    ];
    // A writing task is about what others have said.
    const response = await (request.mode === "text"
      ? askForText(port("languageModel"), {
          turns: [{ role: "system", content: instructions(request) }, ...turns],
          // A long text is not shorter when it is polished.
          replyTokens: 2000 + 2 * request.message.length,
        })
      : answerTalk(port, instructions(request), turns));
    if (!response) throw new Refusal("unusable_answer");

    // Only the chat panel plays a reply's audio; it is the one caller that names a thread (or null) and no mode.
    const wantsAudio = request.mode === undefined && request.conversation_id !== undefined;
    return {
      response,
      audio_base64: wantsAudio ? await spokenForm(port, response, ASSISTANT_VOICE_ID) : undefined,
    };
  },
});
