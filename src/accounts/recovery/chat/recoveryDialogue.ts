/*
 * Runs the recovery conversation as a small state machine, kept outside React in one observable of
 * messages, stage and busy. An identifier leads either to a confirmation before mail is sent or,
 * for a synthetic account, straight to the quiz; a passed quiz yields the token with which the
 * password is set. Steps that call the server go through act, which lets one run at a time, and
 * each line spoken may move the stage with it.
 */
import { toast } from "sonner";
import { observable } from "@/core/async/observable";
import { explainFailure } from "@/core/backend/explainFailure";
import { failureCode } from "@/core/backend/failureCode";
import { pickText, readsChinese, type Text } from "@/core/language/text";
import { settings } from "@/core/settings";
import { plainIdentifier } from "../../../../supabase/functions/_shared/catalogues/plainDigits";
import { resolveAccount } from "../../identifier/api";
import { rememberReturnPath } from "../../verification/returnPath";
import { type Quiz, requestQuiz, resetWithToken, sendResetLinkFor, submitAnswers } from "../api";
import { answerRefusals, resetRefusals } from "../texts";
import { aiLines, texts, userLines } from "./texts";

/**
 * Each stage carries just what its next step needs, so going back to "collect" also drops the
 * identifier, quiz or token.
 */
export type Stage =
  | { name: "collect" | "not_found" | "failed" | "sent" | "reset_done" }
  | { name: "confirm"; identifier: string }
  | { name: "quiz"; quiz: Quiz; answers: string[] }
  | { name: "passed"; token: string };

export interface Message {
  id: number;
  role: "ai" | "user";
  /** A plain string is the same in both languages. */
  text: Text | string;
}

const isAddress = (identifier: string) => identifier.includes("@");

export type RecoveryDialogue = ReturnType<typeof createRecoveryDialogue>;

/** The conversation of the recovery chat. */
export function createRecoveryDialogue() {
  const state = observable<{ messages: Message[]; stage: Stage; busy: boolean }>({
    messages: [{ id: 0, role: "ai", text: aiLines.greeting }],
    stage: { name: "collect" },
    busy: false,
  });

  function add(role: Message["role"], text: Message["text"], stage = state.get().stage) {
    const { messages, busy } = state.get();
    state.set({ messages: [...messages, { id: messages.length, role, text }], stage, busy });
  }
  const hear = (text: Message["text"]) => add("user", text);
  const say = (text: Message["text"], nextStage?: Stage) => add("ai", text, nextStage);

  /** One step at a time. */
  async function act(step: (stage: Stage) => Promise<void> | void) {
    // Busy is read and set with no await between, so of two quick clicks the second finds it true
    // and does nothing.
    const { stage, busy } = state.get();
    if (busy) return;
    state.set({ ...state.get(), busy: true });
    try {
      await step(stage);
    } finally {
      // The state is read afresh, because the step has added messages and perhaps moved the stage
      // since it began.
      state.set({ ...state.get(), busy: false });
    }
  }

  async function identify(typed: string) {
    const identifier = plainIdentifier(typed);
    const { data: account, error } = await resolveAccount(identifier);
    if (error) say(aiLines.lookupFailed(explainFailure(error)));
    else if (!account?.exists) say(aiLines.notFound, { name: "not_found" });
    else if (account.synthetic) {
      // Opened by text. A quiz is hard to pass, and holds the account.
      if (!account.masked_email) say(aiLines.textIsQuicker);
      await startQuiz(identifier);
    } else {
      // For an address the question leaves open whether an account exists; for another identifier
      // it says that one was found.
      const ask = isAddress(identifier) ? aiLines.askToMail : aiLines.found;
      say(ask(account.masked_email), { name: "confirm", identifier });
    }
  }

  async function startQuiz(identifier: string) {
    say(aiLines.quizIntro);
    const { data: quiz } = await requestQuiz(identifier, readsChinese() ? "zh" : "en");
    if (quiz?.questions.length) await continueQuiz(quiz, []);
    else say(aiLines.noQuiz(settings.supportEmail), { name: "failed" });
  }

  async function continueQuiz(quiz: Quiz, answers: string[]) {
    // The number of answers is the index of the next question. With four questions and two
    // answers, questions[2] is asked as "Q3."; with four answers there is no next one, and they
    // are submitted.
    const next = quiz.questions[answers.length];
    if (next) return say(`Q${answers.length + 1}. ${next.question}`, { name: "quiz", quiz, answers });

    say(aiLines.checking);
    const { data, error } = await submitAnswers(quiz, answers);
    // A finished quiz also comes back without data, so its code is checked before the general
    // failure.
    if (failureCode(error) === "quiz_over") say(answerRefusals.quiz_over, { name: "failed" });
    else if (!data) say(aiLines.checkFailed, { name: "failed" });
    else if (data.token) say(aiLines.passed(data.score, data.total), { name: "passed", token: data.token });
    else say(aiLines.notPassed(data.score, data.total, settings.supportEmail), { name: "failed" });
  }

  return {
    get: state.get,
    subscribe: state.subscribe,

    /** What the user typed: the identifier, or an answer. */
    reply: (text: string) =>
      act(async (stage) => {
        if (stage.name !== "collect" && stage.name !== "quiz") return;
        hear(text);
        await (stage.name === "quiz" ? continueQuiz(stage.quiz, [...stage.answers, text]) : identify(text));
      }),

    confirmEmail: () =>
      act(async (stage) => {
        if (stage.name !== "confirm") return;
        hear(userLines.confirm);
        rememberReturnPath();
        const { error } = await sendResetLinkFor(stage.identifier);
        // No stage is passed, so the confirm buttons remain and the user can send again.
        if (error) return say(aiLines.mailFailed(explainFailure(error)));
        say(isAddress(stage.identifier) ? aiLines.mailSentIfKnown : aiLines.mailSent, { name: "sent" });
      }),

    rejectEmail() {
      hear(userLines.reject);
      say(aiLines.anotherIdentifier, { name: "collect" });
    },

    chooseQuiz: () =>
      act(async (stage) => {
        if (stage.name !== "confirm") return;
        hear(userLines.useQuiz);
        await startQuiz(stage.identifier);
      }),

    setPassword: (password: string) =>
      act(async (stage) => {
        if (stage.name !== "passed") return;
        const { error } = await resetWithToken(stage.token, password);
        // The stage stays "passed" with its token, so the form remains for another try.
        if (error) {
          toast.error(pickText(texts.resetFailed), {
            description: explainFailure(error, resetRefusals),
          });
          return;
        }
        say(aiLines.passwordUpdated, { name: "reset_done" });
        toast.success(pickText(texts.passwordUpdated));
      }),

    startOver: () => say(aiLines.startOver, { name: "collect" }),
  };
}
