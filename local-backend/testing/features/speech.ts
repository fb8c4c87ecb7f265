import { queuePhrase } from "../../stand-ins/speech/phraseQueue.ts";
import { sql } from "../backend.ts";

/** The user says the text: it is recognised as soon as their microphone reaches the recogniser, and not before. */
export const feedSpeech = (user: { id: string }, text: string) => queuePhrase(sql, user.id, text);

/** What the speech service was asked to say that contains the words, oldest first. */
export function spokenWith(words: string) {
  return sql<{ text: string; voiceId: string; language: string | null }[]>`
    select request ->> 'text' as text, request ->> 'voiceId' as "voiceId", request ->> 'language' as language
    from stand_ins.records
    where port = 'speech' and strpos(request ->> 'text', ${words}) > 0
    order by id`;
}
