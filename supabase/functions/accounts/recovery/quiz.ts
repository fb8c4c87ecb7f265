import { z } from "zod";
import { digest } from "../../_shared/digest.ts";
import { Refusal } from "../../_shared/Refusal.ts";
import { withinLimitAt } from "../../_shared/rateLimit.ts";
import { publicFunction } from "../../_shared/serverFunction.ts";
import { addressIn } from "../findAccount.ts";
import { decoyFacts } from "./decoy.ts";
import { readAccountFacts } from "./facts.ts";
import { chooseQuestions, QUIZ_LENGTH, readAnswer } from "./questions.ts";

const PASS_MARK = 3;
/** Every score tells a guesser something, so an account gives few by its number, and few by its address. */
const QUIZZES_A_DAY = { calls: 3, seconds: 24 * 3600 };

const hashAnswer = (sessionId: string, questionId: string, answer: string) =>
  digest(`${sessionId}:${questionId}:${answer}`);

export const aiRecoverQuiz = publicFunction({
  name: "ai-recover-quiz",
  whileHeld: "Signing in.",
  input: z.object({ identifier: z.string().trim().min(1).max(320), lang: z.string().max(20).optional() }),
  rateLimit: { calls: 20, seconds: 3600, visitors: 60 },
  async handle(call) {
    const { sql, input, address } = call;
    const typed = addressIn(input.identifier);
    // Both for each address, or the time that an answer takes would tell them apart.
    const [account, madeUp] = await Promise.all([
      readAccountFacts(call, input.identifier),
      typed && decoyFacts(call, typed),
    ]);
    const facts = account ?? madeUp;
    if (!facts) throw new Refusal("NOT_FOUND", "Account not found");
    const userId = account?.userId ?? null;
    // Everyone may know that a number has an account. An address is counted as it was typed: if whoever uses up the
    // number's tries were then refused at one address, that would be the account's.
    const [{ tries }] = await sql<[{ tries: string }]>`
      select coalesce(${typed}, private.tries_at_account(${userId}, ${address})) as tries`;
    if (!(await withinLimitAt(sql, "recovery-quizzes", tries, QUIZZES_A_DAY))) {
      throw new Refusal("RATE_LIMITED", "Too many attempts for this account. Please try again tomorrow.");
    }

    const sessionId = crypto.randomUUID();
    const questions = chooseQuestions(facts);
    const answerHashes: Record<string, string[]> = {};
    for (const { id, accepted } of questions) {
      answerHashes[id] = await Promise.all(accepted.map((answer) => hashAnswer(sessionId, id, answer)));
    }
    await sql`
      insert into private.recovery_quizzes (session_hash, user_id, answer_hashes)
      values (${await digest(sessionId)}, ${userId}, ${sql.json(answerHashes)})`;

    const side = (input.lang ?? (typed ? null : facts.language))?.startsWith("zh") ? "zh" : "en";
    return {
      session_id: sessionId,
      questions: questions.map((question) => ({ id: question.id, question: question[side] })),
    };
  },
});

export const aiRecoverVerify = publicFunction({
  name: "ai-recover-verify",
  whileHeld: "Signing in.",
  input: z.object({
    session_id: z.string().max(100),
    answers: z.array(z.object({ id: z.string(), answer: z.string().max(1000) })).max(20),
  }),
  rateLimit: { calls: 60, seconds: 3600 },
  async handle({ input: { session_id: sessionId, answers }, sql }) {
    // Deleting the quiz is what lets only one request score it.
    const [quiz] = await sql<{ user_id: string | null; answer_hashes: Record<string, string[]> }[]>`
      delete from private.recovery_quizzes
      where session_hash = ${await digest(sessionId)} and expires_at > now()
      returning user_id, answer_hashes`;
    // Its answers may be right: they took too long, or come again after a lost reply.
    if (!quiz) throw new Refusal("quiz_over", "This quiz has ended. Please start again.");

    let score = 0;
    for (const [id, accepted] of Object.entries(quiz.answer_hashes)) {
      const given = answers.find((answer) => answer.id === id)?.answer ?? "";
      if (accepted.includes(await hashAnswer(sessionId, id, readAnswer(id, given)))) score += 1;
    }
    if (score < PASS_MARK || quiz.user_id === null) return { passed: false, score, total: QUIZ_LENGTH };

    const token = crypto.randomUUID();
    await sql`
      insert into private.recovery_tokens (token_hash, user_id) values (${await digest(token)}, ${quiz.user_id})`;
    return { passed: true, score, total: QUIZ_LENGTH, recovery_token: token };
  },
});
