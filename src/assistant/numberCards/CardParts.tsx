/*
 * Supplies the shared pieces of the assistant's number cards: readers that turn loosely typed
 * request parameters into field text, one formatter for failures, and small views for waiting,
 * success, dead ends and the confirm and cancel buttons. paramText and saidAmount stand between
 * the unknown parameter values and the form fields. A card that closes hands a line of text to
 * onResult, and the pieces here keep no state of their own.
 */
import { CircleCheck } from "lucide-react";
import type { ReactNode } from "react";
import { withReason } from "@/core/backend/explainFailure";
import { IntentCard, type IntentCardProps } from "@/core/intents/IntentCard";
import { pickText, type Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { NumberText } from "@/numbers/listings/NumberParts";
import { explainTrade } from "@/numbers/listings/refusals";
import { Button } from "@/ui/actions/Button";
import { Alert } from "@/ui/content/Alert";
import { Spinner } from "@/ui/frame/Spinner";
import { textRule, texts } from "./texts";

/**
 * The values stay unknown because their types are not checked on the way in; each card has to
 * narrow a value before using it.
 */
export interface CardProps extends Pick<IntentCardProps, "onResult"> {
  params: Record<string, unknown>;
}

/** A parameter as a field holds it. The dispatcher may give a number, or nothing. */
export const paramText = (value: unknown) => String(value ?? "").trim();

/** What an amount's field starts with: a blank if the user named one that could not be read, undefined if none. */
export const saidAmount = (value: unknown) =>
  typeof value === "number" || value === "" ? String(value) : undefined;

/**
 * Uses pickText instead of the useText hook, so mutation callbacks can call it as well as a
 * render.
 */
export const failureText = (what: Text, error: unknown) =>
  withReason(pickText(what, textRule), explainTrade(error));

export function NumberHeading({ lead, number }: { lead: string; number: string }) {
  return (
    <div>
      <p className="text-muted text-sm">{lead}</p>
      <p className="mt-0.5 text-title">
        <NumberText number={number} />
      </p>
    </div>
  );
}

export function WaitingCard({ children }: { children: ReactNode }) {
  return (
    <IntentCard>
      <p className="flex items-center gap-2 text-muted text-sm">
        <Spinner size="sm" />
        {children}
      </p>
    </IntentCard>
  );
}

export function DoneCard({ children }: { children: ReactNode }) {
  return (
    <IntentCard>
      <p role="status" className="flex gap-2 font-medium text-sm text-success">
        <CircleCheck aria-hidden className="mt-0.5 size-4 shrink-0" />
        {children}
      </p>
    </IntentCard>
  );
}

/** A request that cannot go on. */
export function DeadEndCard({ onResult, children }: Pick<CardProps, "onResult"> & { children: ReactNode }) {
  const t = useText(textRule);
  return (
    <IntentCard>
      <Alert role="note" variant="warning">
        {children}
      </Alert>
      <Button size="sm" variant="secondary" onClick={() => onResult(t(texts.cancelled))}>
        {t(texts.close)}
      </Button>
    </IntentCard>
  );
}

interface CardActionsProps {
  confirmLabel: string;
  cancelLabel?: string;
  busy?: boolean;
  disabled?: boolean;
  error?: string | null;
  /** Without it, the button submits the form around. */
  onConfirm?: () => void;
  onCancel: () => void;
}

/**
 * While busy, confirm shows as loading and cancel is disabled, so a request already sent cannot be
 * reported as cancelled. The disabled flag touches confirm alone, which leaves the user a way out
 * of a card that cannot go ahead. An empty, null or undefined error draws no alert.
 */
export function CardActions({ confirmLabel, cancelLabel, busy, error, ...actions }: CardActionsProps) {
  const t = useText(textRule);
  return (
    <>
      <div className="flex flex-wrap gap-2">
        <Button
          type={actions.onConfirm ? "button" : "submit"}
          size="sm"
          className="grow"
          loading={busy}
          disabled={actions.disabled}
          onClick={actions.onConfirm}
        >
          {confirmLabel}
        </Button>
        <Button size="sm" variant="secondary" disabled={busy} onClick={actions.onCancel}>
          {cancelLabel ?? t(texts.cancelMarked)}
        </Button>
      </div>
      {error && <Alert variant="destructive">{error}</Alert>}
    </>
  );
}
