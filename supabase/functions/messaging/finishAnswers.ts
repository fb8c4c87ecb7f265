import { LONGEST_ANSWER } from "../_shared/catalogues/textLimits.ts";
import { clipText } from "../_shared/clipText.ts";
import type { Turn } from "../_shared/ports/languageModel.ts";
import { jobFunction } from "../_shared/serverFunction.ts";

const MOST_PER_RUN = 20;

type BrokenAnswer = { message_id: string; sender_id: string; turns: Turn[] };

/** Writes anew each answer that its process or the model has broken off. */
export const finishAnswers = jobFunction({
  name: "finish-answers",
  async run({ sql, paidBy }) {
    await sql`delete from private.growing_answers where begun_at < now() - interval '1 hour'`;
    // The model's stream ends within two minutes. After 3, 12 and 48 it is asked again, and then no more.
    const broken = await sql<BrokenAnswer[]>`
      update private.growing_answers as growing set tries = tries + 1
      from public.chat_messages as answer
      where answer.id = message_id and message_id in (
        select message_id from private.growing_answers
        where begun_at < now() - interval '3 minutes' * 4 ^ tries
        order by begun_at limit ${MOST_PER_RUN} for update skip locked)
      returning message_id, sender_id, turns`;

    async function finish({ message_id, sender_id, turns }: BrokenAnswer) {
      const { port } = paidBy({ userId: sender_id, address: null });
      const content = clipText(await port("languageModel").complete({ turns }), LONGEST_ANSWER);
      await sql`
        with finished as (delete from private.growing_answers where message_id = ${message_id})
        update public.chat_messages set content = ${content} where id = ${message_id} and ${content} <> ''`;
    }
    await Promise.all(
      broken.map((answer) =>
        finish(answer).catch((error) => console.error("[finish-answers] an answer failed:", error)),
      ),
    );
  },
});
