/*
 * Runs the waiting chat on the companion's shared message list. Its lines are stored with a
 * prefix, and the hook returns only those, with the prefix removed. Choosing an interest asks its
 * first question and queues the other two, which later replies use up.
 */
import { useRef, useState } from "react";
import type { Text } from "@/core/language/text";
import { helpInCrisis } from "../../../supabase/functions/_shared/catalogues/crisis";
import type { CompanionLanguage } from "../companion/language";
import { useMyAICompanion } from "../companion/MyAICompanionProvider";
import { saveInterest } from "./api";
import { awaitingReplyFor, type Interest, SMALL_TALK } from "./smallTalk";

/** Marks this chat's lines in the companion's shared list. */
const PREFIX = "[await]";
const REPLY_DELAY_MS = 600;

/** The scripted chat that passes the time. It needs no network. */
export function useSmallTalk(lang: CompanionLanguage) {
  const { messages, addMessage } = useMyAICompanion();
  const [interest, setInterest] = useState<Interest | null>(null);
  // A ref, since the queue affects only the next reply and needs no render.
  const unasked = useRef<Text[]>([]);
  const say = (from: "user" | "ai", text: string) => addMessage({ from, variant: from, text: PREFIX + text });

  return {
    interest,
    lines: messages
      .filter(({ text }) => text.startsWith(PREFIX))
      .map((message) => ({ ...message, text: message.text.slice(PREFIX.length) })),

    choose(chosen: Interest) {
      const [first, ...later] = SMALL_TALK[chosen].followUps;
      setInterest(chosen);
      // Replaces any questions left from an earlier choice.
      unasked.current = later;
      say("ai", first[lang]);
      void saveInterest(chosen);
    },

    send(text: string) {
      say("user", text);
      // Crisis help comes first and leaves the queue untouched. Otherwise the next queued question
      // is taken, and keyword matching begins once the queue is empty.
      const reply = helpInCrisis(text) ?? (unasked.current.shift() ?? awaitingReplyFor(text))[lang];
      setTimeout(() => say("ai", reply), REPLY_DELAY_MS);
    },
  };
}
