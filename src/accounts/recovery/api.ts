import { noteLeaving } from "@/core/auth/session";
import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { refusal } from "@/core/backend/outcome";
import type { ReplyOf } from "@/core/backend/serverFunctions";
import { mailedPage } from "../verification/api";
import { noteSending } from "../verification/sentCodes";

export type Quiz = ReplyOf<"ai-recover-quiz">;

export function requestQuiz(identifier: string, lang: "zh" | "en") {
  return callApi("ai-recover-quiz", { identifier, lang }, { allowAnonymous: true });
}

/** `answers` are in the order of the questions. The token is null unless they passed. */
export async function submitAnswers({ session_id, questions }: Quiz, answers: string[]) {
  const body = {
    session_id,
    answers: questions.map(({ id }, index) => ({ id, answer: answers[index] ?? "" })),
  };
  const { data, error } = await callApi("ai-recover-verify", body, { allowAnonymous: true });
  if (error) return { data: null, error };
  const token = (data.passed && data.recovery_token) || null;
  return { data: { token, score: data.score, total: data.total }, error: null };
}

export function resetWithToken(token: string, password: string) {
  return callApi(
    "ai-recover-reset",
    { recovery_token: token, new_password: password },
    { allowAnonymous: true },
  );
}

export function sendResetLink(email: string) {
  const redirectTo = mailedPage("/reset-password", email);
  return noteSending(email, supabase.auth.resetPasswordForEmail(email, { redirectTo }));
}

/** The address behind a number is known only to the server, which therefore sends the mail. */
export function sendResetLinkFor(identifier: string) {
  if (identifier.includes("@")) return sendResetLink(identifier);
  return callApi("send-reset-link", { identifier }, { allowAnonymous: true });
}

/** Only who has just signed in sets a password. The sign-in service answers anybody else like a fault of its own. */
export async function changePassword(password: string) {
  const { error } = await supabase.auth.updateUser({ password, data: { password_set_by_user: true } });
  // A repeat after a lost reply finds it stored, and this device has yet to learn what else was.
  if (error?.code === "same_password") await supabase.auth.refreshSession();
  if (!error || error.code === "same_password") return { data: null, error: null };
  return { data: null, error: error.status === 500 ? refusal("sign_in_too_old") : error };
}

/** The reset has ended its account's sessions. Whoever has helped somebody else keeps theirs. */
export const signOutIfEnded = () => supabase.auth.getUser();

export function signOutEverywhere() {
  noteLeaving();
  return supabase.auth.signOut();
}
