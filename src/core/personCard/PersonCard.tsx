/*
 * Draws a dialog with a person's picture, name and whatever lines the caller adds, and below them
 * a button that blocks or unblocks the person. The card is open for as long as it is rendered, so
 * the caller removes it in onClose. The block state comes from useBlock, which also sends the
 * change and shows its result as a toast.
 */
import { Ban } from "lucide-react";
import type { ReactNode } from "react";
import { Button } from "@/ui/actions/Button";
import { ErrorState } from "@/ui/frame/ErrorState";
import { Dialog } from "@/ui/overlays/Dialog";
import { useText } from "../language/useText";
import type { BlockTarget } from "./api";
import { textRule, texts } from "./texts";
import { useBlock } from "./useBlock";

interface PersonCardProps {
  name: string;
  picture: ReactNode;
  /** Null for oneself and for My AI. */
  target: BlockTarget | null;
  onClose(): void;
  /** What can be done with them here. */
  footer?: ReactNode;
  /** The lines under the name. */
  children?: ReactNode;
}

/** Who somebody is, wherever one meets them, and the way to be rid of them. */
export function PersonCard({ name, picture, target, onClose, footer, children }: PersonCardProps) {
  return (
    <Dialog
      open
      size="sm"
      onOpenChange={onClose}
      title={<span className="sr-only">{name}</span>}
      footer={footer}
    >
      <div className="flex flex-col items-center gap-1 pb-2 text-center">
        {picture}
        <p className="wrap-anywhere mt-3 text-headline">{name}</p>
        {children}
        {target && <BlockSwitch target={target} />}
      </div>
    </Dialog>
  );
}

/**
 * A component of its own, so that useBlock runs only when there is a target: a hook cannot be
 * called conditionally in the card.
 */
function BlockSwitch({ target }: { target: BlockTarget }) {
  const t = useText(textRule);
  const { status, isPending, setBlocked } = useBlock(target);
  // False also while the answer is awaited; the button is disabled until then, so nobody blocks on
  // a guess.
  const isBlocked = status.data ?? false;
  // True only if the first load fails. A later failed refetch keeps the last known state and the
  // button.
  if (status.isLoadingError) return <ErrorState onRetry={status.refetch} />;
  return (
    <>
      {isBlocked && <p className="mt-2 text-danger text-sm">{t(texts.youBlocked)}</p>}
      <Button
        size="sm"
        variant={isBlocked ? "secondary" : "danger-soft"}
        icon={Ban}
        className="mt-3"
        loading={isPending}
        disabled={status.data === undefined}
        onClick={() => setBlocked(!isBlocked)}
      >
        {t(isBlocked ? texts.unblock : texts.block)}
      </Button>
    </>
  );
}
