/*
 * Leads a person through three questions and hands the answers to the gift video. No flow is held
 * in memory: a text first has the newest state row read from the chat, then starts a flow if it
 * names an intent, or else answers the question which that row names. With neither, false leaves
 * the text to the caller. An answer sends its line first and writes the next state after it.
 */
import { toast } from "sonner";
import { serverTime } from "@/core/async/serverClock";
import { unwrap } from "@/core/backend/outcome";
import type { Text } from "@/core/language/text";
import { writeExpressMemory } from "@/publishing/express/api";
import {
  EXPRESS_TRIGGER_PATTERN,
  type ExpressIntent,
  expressIntent,
  wishToExpress,
} from "@/publishing/express/expressIntents";
import { DRAFT_MS } from "@/studio/tasks/api";
import { callsOff } from "../../../../supabase/functions/_shared/catalogues/callingOff";
import { EXPRESS_INTENT_LABELS } from "../../../../supabase/functions/_shared/catalogues/expressLabels";
import { hasTurnedToCrisis, newestMessages } from "../api";
import { activeTask, reply, type Send } from "../sendContext";
import { texts } from "../texts";
import { correctedPerson } from "./correctedPerson";
import { type ExpressFlowState, parseFlowState, writeFlowState } from "./flowState";
import { promiseGiftVideo } from "./promiseGiftVideo";
import { CALLED_OFF, EXPRESS_FLOW_SCRIPTS, EXPRESS_FOLLOWUP_PROMPTS, STARTING_WORK } from "./scripts";

/**
 * Counted after trimming: "meal" has 4 characters and brings a follow-up, "a meal" has 6 and
 * passes.
 */
const SHORTEST_STORY = 5;
/**
 * Anchored at both ends, so "不用了吧！" declines while "不了解他" stays an answer.
 */
const DECLINES = /^(不用了?|不了|no,? thank(s| you))[吧 !.！。~]*$/i;

function triggeredIntent(text: string) {
  const word = EXPRESS_TRIGGER_PATTERN.exec(text)?.[1];
  const said = text.trim().toLowerCase();
  return expressIntent.options.find((intent) => {
    const label = EXPRESS_INTENT_LABELS[intent];
    return label.zh === word || wishToExpress(label).en.toLowerCase() === said;
  });
}

/** The flow whose question waits for an answer. It lets go of the chat in time, or once another task has begun. */
async function readActiveFlow(send: Send): Promise<ExpressFlowState | null> {
  const rows = await unwrap(newestMessages(send, 2).or(`content_type.eq.flow_state,id.eq.${send.id}`));
  const asked = rows.find(({ content_type }) => content_type === "flow_state");
  const state = asked && parseFlowState(asked.content);
  if (!state || state.step === "done") return null;

  const timeOf = (row?: { created_at: string } | null) => Date.parse(row?.created_at ?? "");
  // By the server's clock, as the device's may be wrong.
  const answered = timeOf(rows.find((row) => row !== asked));
  // A missing time parses to NaN, and comparisons with NaN are false, so a chat without an active
  // task does not end the flow here.
  const isStale = answered - timeOf(asked) > DRAFT_MS || timeOf(activeTask(send)) > timeOf(asked);
  return isStale || (await hasTurnedToCrisis(send, asked.created_at)) ? null : state;
}

async function start(send: Send, intent: ExpressIntent, running: ExpressFlowState | null) {
  const now = serverTime();
  if (running && running.intent !== intent) {
    // Written before the new flow's row, as the newest one counts. Naming the same intent again
    // skips this and starts over at the first question.
    await writeFlowState(send, { ...running, step: "done", superseded: true, superseded_at: now });
    toast(texts.switchedIntent[send.language]);
  }
  await reply(send, EXPRESS_FLOW_SCRIPTS[intent].q1);
  await writeFlowState(send, {
    flow: "express_to_loved_one",
    intent,
    step: 1,
    answers: {},
    started_at: now,
  });
}

async function takeAnswer(send: Send, flow: ExpressFlowState) {
  const answer = send.text.trim();
  const { intent, step, answers } = flow;
  const script = EXPRESS_FLOW_SCRIPTS[intent];

  async function advance(line: Text, change: Partial<ExpressFlowState>) {
    await reply(send, line);
    await writeFlowState(send, { ...flow, ...change });
  }

  if (callsOff(answer) || DECLINES.test(answer)) {
    await advance(CALLED_OFF, { step: "done", cancelled: true });
  } else if (step === 1) {
    await advance(script.q2, { step: 2, answers: { q1: answer } });
  } else if (step === 2 && correctedPerson(answer)) {
    await advance(script.q2, { answers: { q1: correctedPerson(answer) } });
  } else if (step === 2 && answer.length < SHORTEST_STORY && !flow.followup_used) {
    // The short text is not stored, and followup_used lets the next one through whatever its
    // length.
    await advance(EXPRESS_FOLLOWUP_PROMPTS[intent], { followup_used: true });
  } else if (step === 2) {
    await advance(script.q3, { step: 3, answers: { ...answers, q2: answer } });
  } else {
    const request = { intent, answers: { q1: "", q2: "", ...answers, q3: answer } };
    // Done is written before the video is queued, so that a later text is not taken as another
    // third answer. The row carries all three answers, from which regenerateGiftVideo can repeat
    // the video.
    await advance(script.transition, { step: "done", ...request });
    void writeExpressMemory(send.me, request).then(({ error }) => {
      if (error) console.warn("[messaging/send] the memory was not stored:", error);
    });
    await promiseGiftVideo(send, request, STARTING_WORK);
  }
}

/** Three questions about someone close, which end in a gift video. */
export async function expressToLovedOne(send: Send): Promise<boolean> {
  const flow = await readActiveFlow(send);
  const intent = triggeredIntent(send.text);
  if (intent) await start(send, intent, flow);
  else if (flow) await takeAnswer(send, flow);
  return Boolean(intent ?? flow);
}
