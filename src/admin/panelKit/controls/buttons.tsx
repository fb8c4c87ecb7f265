/*
 * Holds the console's common buttons, which turn a press into a mutation, a reload or a decision.
 * They keep no state: the spinner or the disabled look comes from the query, action or flag that
 * the owner passes in. RemoveButton alone can ask a question before it acts.
 */
import { RefreshCw, Trash2 } from "lucide-react";
import { reloadPanel } from "@/core/admin/consoleQuery";
import { reopenLists } from "@/core/admin/keptRows";
import type { Text } from "@/core/language/text";
import { Button } from "@/ui/actions/Button";
import { IconButton } from "@/ui/actions/IconButton";
import { confirm } from "@/ui/overlays/confirm";
import { words } from "../texts";
import { useConsoleText } from "../useConsoleText";

/**
 * The part of a mutation that the buttons use, so the result of a useExclusiveMutation hook need
 * not be passed on whole.
 */
interface Action<Input> {
  mutate(input: Input): void;
  isPending: boolean;
}

/**
 * The query only drives the spinner. A press reads the whole panel again, not just that query.
 */
export function RefreshButton({ query }: { query: { isFetching: boolean } }) {
  const t = useConsoleText();
  async function refresh() {
    // The lists are reopened only after this has finished, and not at all if it throws.
    await reloadPanel();
    reopenLists();
  }
  return (
    <IconButton label={t(words.refresh)} icon={RefreshCw} loading={query.isFetching} onClick={refresh} />
  );
}

export function SaveButton({ action, disabled }: { action: Action<void>; disabled?: boolean }) {
  const t = useConsoleText();
  return (
    <Button size="sm" loading={action.isPending} disabled={disabled} onClick={() => action.mutate()}>
      {t(words.save)}
    </Button>
  );
}

interface RemoveButtonProps {
  action: Action<void>;
  /** Asked first, if given. */
  question?: Text;
  /** With a label it is a text button, and else a bin. */
  label?: Text;
  /** The answer that does it, where the button's own name would not tell. */
  confirmLabel?: Text;
  /** The answer that changes nothing, where "Cancel" could be taken for the deed. */
  keepLabel?: Text;
}

/**
 * The answer's name falls back from confirmLabel to label, and then to the word for deleting.
 */
export function RemoveButton({
  action,
  question,
  label,
  confirmLabel = label ?? words.delete,
  keepLabel,
}: RemoveButtonProps) {
  const t = useConsoleText();
  async function remove() {
    const answers = { confirmLabel: t(confirmLabel), cancelLabel: keepLabel && t(keepLabel) };
    // Without a question the press acts at once. With one, the action runs only if the answer is
    // yes.
    if (!question || (await confirm({ title: t(question), ...answers, danger: true }))) action.mutate();
  }
  return label ? (
    <Button size="sm" variant="danger-soft" loading={action.isPending} onClick={remove}>
      {t(label)}
    </Button>
  ) : (
    <IconButton label={t(words.delete)} icon={Trash2} loading={action.isPending} onClick={remove} />
  );
}

interface DecisionButtonsProps {
  busy: boolean;
  onDecide(approved: boolean): void;
  approve?: Text;
  reject?: Text;
}

/**
 * Neither button asks back: a press calls onDecide at once, with false for reject and true for
 * approve. Both are disabled while busy, so a second decision cannot follow the first.
 */
export function DecisionButtons({
  busy,
  onDecide,
  approve = words.approve,
  reject = words.reject,
}: DecisionButtonsProps) {
  const t = useConsoleText();
  return (
    <>
      <Button size="sm" variant="danger-soft" disabled={busy} onClick={() => onDecide(false)}>
        {t(reject)}
      </Button>
      <Button size="sm" variant="success" disabled={busy} onClick={() => onDecide(true)}>
        {t(approve)}
      </Button>
    </>
  );
}
