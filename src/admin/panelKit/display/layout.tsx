import { clsx } from "clsx";
import type { MouseEvent, ReactNode } from "react";
import { Card } from "@/ui/content/Card";
import { useCanSend } from "@/ui/forms/useCanSend";

export function CardGrid({ children }: { children: ReactNode }) {
  return <div className="grid @3xl:grid-cols-2 grid-cols-1 items-start gap-4">{children}</div>;
}

interface FieldPairProps {
  /** For fields that half a phone's width would cut off. */
  stacksOnPhone?: boolean;
  children: ReactNode;
}

export function FieldPair({ stacksOnPhone, children }: FieldPairProps) {
  return (
    <div className={clsx("grid items-end gap-3", stacksOnPhone ? "sm:grid-cols-2" : "grid-cols-2")}>
      {children}
    </div>
  );
}

/** Badges and small print on a line that wraps. */
export function MetaLine({ children }: { children: ReactNode }) {
  return <span className="flex flex-wrap items-center gap-x-2 gap-y-1 text-muted text-sm">{children}</span>;
}

/** An identifier, such as a setting's key or a number. */
export function Mono({ children }: { children: ReactNode }) {
  return <span className="wrap-anywhere font-mono text-sm">{children}</span>;
}

export function StatTile({ label, children }: { label: string; children: ReactNode }) {
  return (
    <Card variant="inset" padding="sm" className="min-w-0 flex-1">
      <p className="text-muted text-xs">{label}</p>
      <div className="wrap-anywhere font-semibold tabular-nums">{children}</div>
    </Card>
  );
}

interface RecordCardProps {
  title: ReactNode;
  /** Names the card for assistive technology, where `title` is more than a text. */
  label?: string;
  description?: ReactNode;
  aside?: ReactNode;
  /** Buttons that send what the card holds. They do nothing until that passes `useCanSend`. */
  actions?: ReactNode;
  children?: ReactNode;
}

/** One record, or one form, with its buttons at the foot. */
export function RecordCard({ title, label, description, aside, actions, children }: RecordCardProps) {
  const canSend = useCanSend();
  function holdBack(press: MouseEvent) {
    if (canSend(press.currentTarget.parentElement)) return;
    press.preventDefault();
    press.stopPropagation();
  }

  return (
    <Card
      role="group"
      aria-label={typeof title === "string" ? title : label}
      className="flex min-w-0 flex-col gap-3.5"
    >
      <div className="flex items-center justify-between gap-3">
        <div className="wrap-anywhere min-w-0 flex-1 space-y-0.5">
          <div className="font-semibold">{title}</div>
          {description && <div className="text-muted text-sm">{description}</div>}
        </div>
        {aside && <div className="flex shrink-0 items-center gap-1">{aside}</div>}
      </div>
      {children}
      {actions && (
        <div className="flex flex-wrap items-center justify-end gap-2" onClickCapture={holdBack}>
          {actions}
        </div>
      )}
    </Card>
  );
}
