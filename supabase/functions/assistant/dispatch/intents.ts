import { asTyped, detailsAsTyped, type Utterance } from "./utterance.ts";

type ResultType =
  | "inline_complete"
  | "inline_error"
  | "intent_options"
  | "jump_to_ui"
  | "system_modal"
  | "three_step_confirm"
  | "asset_action"
  | "number_market_action"
  | "document_generate"
  | "task_action"
  | "task_confirmation"
  | "task_card"
  | "media_action"
  | "live_broadcast";

/** A recognised request. The client draws it as a card by its `result_type`. */
export type Intent = {
  intent: string;
  result_type: ResultType;
  result: { params?: Record<string, unknown> } & Record<string, unknown>;
  /** What else the text asked for, in the user's words. One text does one thing. */
  left_out?: string[];
  /** What it was understood from, where that is more than its own text: the request that this answers or corrects. */
  user_text?: string;
};

/** A request quotes its user in the characters that they typed. */
export function quoting(utterance: Utterance, intent: Intent): Intent {
  const { result, left_out } = intent;
  return {
    ...intent,
    result: result.params ? { ...result, params: detailsAsTyped(result.params, utterance) } : result,
    ...(left_out && { left_out: left_out.map((words) => asTyped(words, utterance)) }),
  };
}

/** An operation that the client runs, at once or from a card. Its handler is named like the intent. */
export function operation(
  result_type: ResultType,
  handler: string,
  name_cn: string,
  params: Record<string, unknown> = {},
): Intent {
  return { intent: handler, result_type, result: { handler, name_cn, params } };
}

export function jump(intent: string, name_cn: string, route: string): Intent {
  return { intent, result_type: "jump_to_ui", result: { name_cn, target_route: route } };
}

/** Asks for what the request lacks. The answer, which may be a single word, is understood together with the request. */
export function askBack(intent: string, question: { en: string; zh: string }, utterance: Utterance): Intent {
  const { result, ...refusal } = cannotServe(intent, question, utterance);
  return { ...refusal, result: { ...result, awaits_answer: true } };
}

export function cannotServe(intent: string, why: { en: string; zh: string }, { chinese }: Utterance): Intent {
  return { intent, result_type: "inline_error", result: { message: chinese ? why.zh : why.en } };
}
