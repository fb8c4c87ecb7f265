/*
 * Puts a question to the user in a centred `Modal` with a cancel and a confirm button. The caller
 * owns `open`: cancelling only reports `onOpenChange(false)`, and confirming calls `onConfirm`
 * once `canSend` has accepted the panel.
 */
import type { ReactNode } from "react";
import { Button } from "../actions/Button";
import { useCanSend } from "../forms/useCanSend";
import { useKitTexts } from "../KitTextsContext";
import { Modal } from "./Modal";

export interface ConfirmOptions {
  title: ReactNode;
  description?: ReactNode;
  /** Names the deed: "Delete", not "Confirm". */
  confirmLabel: string;
  cancelLabel?: string;
  danger?: boolean;
}

export interface ConfirmDialogProps extends ConfirmOptions {
  open: boolean;
  onOpenChange: (open: boolean) => void;
  /**
   * Does not close the dialog, so that it can stay while the work runs or fails. What was entered in it has passed
   * `useCanSend`.
   */
  onConfirm: () => void;
  /**
   * While true, Cancel is disabled and `dismissible` is false, so Escape and Back do nothing
   * either; the caller must set `open` to false.
   */
  loading?: boolean;
  children?: ReactNode;
}

export function ConfirmDialog({
  confirmLabel,
  cancelLabel,
  danger,
  onConfirm,
  loading,
  ...dialog
}: ConfirmDialogProps) {
  const texts = useKitTexts();
  const canSend = useCanSend();
  // The role does more than inform screen readers: `Modal` drops its close button and ignores
  // presses outside for it, and the confirm button finds the panel by it to hand to `canSend`.
  return (
    <Modal
      role="alertdialog"
      className="top-[calc(50%-var(--keyboard,0px)/2)] left-1/2 max-h-[calc(88dvh-var(--keyboard,0px))] w-[calc(100%-2rem)] max-w-sm -translate-1/2 animate-pop-in rounded-sheet border data-[state=closed]:animate-fade-out"
      dismissible={!loading}
      footer={
        <>
          <Button variant="secondary" disabled={loading} onClick={() => dialog.onOpenChange(false)}>
            {cancelLabel ?? texts.cancel}
          </Button>
          <Button
            variant={danger ? "danger" : "primary"}
            loading={loading}
            onClick={({ currentTarget }) =>
              canSend(currentTarget.closest("[role=alertdialog]")) && onConfirm()
            }
          >
            {confirmLabel}
          </Button>
        </>
      }
      {...dialog}
    />
  );
}
