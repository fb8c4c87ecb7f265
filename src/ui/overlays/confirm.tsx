import { type ComponentType, lazy, Suspense, useEffect, useEffectEvent, useSyncExternalStore } from "react";
import { useLocation } from "react-router";
import type { ConfirmDialogProps, ConfirmOptions } from "./ConfirmDialog";

interface QuestionOptions extends ConfirmOptions {
  title: string;
  description?: string | false;
}

// The host is part of the first load; the dialog library need not be.
const ConfirmDialog = lazy<ComponentType<ConfirmDialogProps>>(() =>
  import("./ConfirmDialog").then(
    (module) => ({ default: module.ConfirmDialog }),
    () => ({ default: BrowserDialog }),
  ),
);

/** Asks in the browser's own way while a bad connection holds back the dialog's code: signing out must always work. */
function BrowserDialog({ open, title, description, onConfirm, onOpenChange }: ConfirmDialogProps) {
  const ask = useEffectEvent(() => {
    const confirmed = window.confirm([title, description].filter(Boolean).join("\n\n"));
    if (confirmed) onConfirm();
    else onOpenChange(false);
  });
  useEffect(() => {
    if (!open) return;
    const timer = setTimeout(ask);
    return () => clearTimeout(timer);
  }, [open]);
  return null;
}

interface Question {
  options: QuestionOptions;
  /** Gone once answered. The options stay, for the dialog to show while it fades. */
  resolve?: (confirmed: boolean) => void;
}

let question: Question | undefined;
const listeners = new Set<() => void>();

function show(next: Question) {
  question = next;
  for (const listener of listeners) listener();
}

function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

function answer(confirmed: boolean) {
  if (!question?.resolve) return;
  question.resolve(confirmed);
  show({ options: question.options });
}

/** Asks the user. A newer question, or leaving the page, answers it with no. */
export function confirm(options: QuestionOptions) {
  answer(false);
  return new Promise<boolean>((resolve) => show({ options, resolve }));
}

/** Whether the user is still to answer, and so has not decided yet. */
export const isAsking = () => Boolean(question?.resolve);

/** Mounted once, inside the router. */
export function ConfirmHost() {
  const current = useSyncExternalStore(subscribe, () => question);
  const { pathname } = useLocation();
  // biome-ignore lint/correctness/useExhaustiveDependencies: a question belongs to the page that asked it
  useEffect(() => () => answer(false), [pathname]);
  if (!current) return null;
  return (
    <Suspense>
      <ConfirmDialog
        {...current.options}
        open={Boolean(current.resolve)}
        onOpenChange={() => answer(false)}
        onConfirm={() => answer(true)}
      />
    </Suspense>
  );
}
