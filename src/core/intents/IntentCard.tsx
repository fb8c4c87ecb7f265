import { clsx } from "clsx";
import type { ReactNode } from "react";
import { bubbleStyle } from "../chat/bubbleStyle";
import type { OfferAnswer } from "../chat/messages";
import type { IntentResult } from "./intentResult";

/** What every card of a result is given. */
export interface IntentCardProps {
  result: IntentResult;
  /** Reports an outcome in one line: a text beginning with ✅, or "已取消". */
  onResult: (text: string) => void;
  conversationId?: string;
  /** When the result was stored, if it was. */
  writtenAt?: string;
  /** What has become of an offer. It is kept with the message, so that no other device makes the offer again. */
  answer?: OfferAnswer;
  onAnswer?: (answer: OfferAnswer) => void;
  /** Sends a text as if the user had typed it. */
  onUserText?: (text: string) => unknown;
}

/** The frame of a result with controls: a column in the shape of the assistant's bubble. */
export function IntentCard({ children }: { children: ReactNode }) {
  return (
    <div className={clsx(bubbleStyle(false), "wrap-anywhere flex w-80 flex-col gap-3 p-3.5")}>{children}</div>
  );
}

/** The frame of a result that is only words. */
export function IntentText({ children }: { children: ReactNode }) {
  return (
    <p className={clsx(bubbleStyle(false), "wrap-anywhere whitespace-pre-wrap px-3.5 py-2 tabular-nums")}>
      {children}
    </p>
  );
}
