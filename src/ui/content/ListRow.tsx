import { clsx } from "clsx";
import { ChevronRight, type LucideIcon } from "lucide-react";
import type { ComponentProps, ReactNode } from "react";
import { Link } from "react-router";
import type { Tone } from "../tone";
import { Card } from "./Card";
import { IconTile } from "./IconTile";

/** Rows on one card, parted by hairlines. */
export function ListGroup({ className, ...props }: ComponentProps<typeof Card>) {
  return <Card padding="none" className={clsx("shrink-0 divide-y", className)} {...props} />;
}

interface ListRowProps {
  title: ReactNode;
  description?: ReactNode;
  icon?: LucideIcon;
  tone?: Tone;
  /** Stands in the icon's place, such as an avatar. */
  leading?: ReactNode;
  /** Text or a badge at the end, pressed with the row. */
  value?: ReactNode;
  /** Controls of their own, such as a switch or a menu; they stand outside the pressable part. */
  trailing?: ReactNode;
  to?: string;
  onClick?: () => void;
  disabled?: boolean;
  selected?: boolean;
  chevron?: boolean;
  /** Cuts the title and the description to one line each. */
  truncate?: boolean;
  className?: string;
}

export function ListRow({
  title,
  description,
  icon,
  tone,
  leading,
  value,
  trailing,
  to,
  onClick,
  disabled,
  selected,
  chevron = Boolean(to),
  truncate,
  className,
}: ListRowProps) {
  const lines = truncate ? "block truncate" : "wrap-anywhere block text-pretty";
  // Beside a value, a number in large type, or the room for a word, moves that to a line of its own.
  const pushes = value != null && !truncate;
  const content = (
    <>
      {icon ? <IconTile icon={icon} tone={tone} /> : leading}
      <span className={clsx("flex-1", pushes ? "min-w-min" : "min-w-0")}>
        <span className={clsx(lines, "font-medium", pushes && "min-w-18")}>{title}</span>
        {description && <span className={clsx(lines, "text-muted text-sm")}>{description}</span>}
      </span>
      {value != null && (
        <span className="ml-auto max-w-1/2 shrink-0 text-right text-muted text-sm tabular-nums">{value}</span>
      )}
      {chevron && <ChevronRight aria-hidden className="-mr-1 size-4 shrink-0 text-subtle" />}
    </>
  );
  const main = {
    className:
      // What cannot be broken, such as a number in large type, moves the value to a line of its own.
      "flex min-h-14 min-w-0 flex-1 flex-wrap items-center gap-x-3 gap-y-1 rounded-control px-4 py-3 text-left -outline-offset-2 disabled:opacity-50",
    "aria-current": selected || undefined,
    children: content,
  };

  function renderMain() {
    if (to && !disabled) return <Link to={to} onClick={onClick} {...main} />;
    if (to || onClick)
      return <button type="button" disabled={disabled} onClick={() => onClick?.()} {...main} />;
    return <div {...main} />;
  }

  const hoverable = (to || onClick) && !disabled;
  return (
    <div
      className={clsx(
        "flex items-center transition-colors",
        selected ? "bg-accent-soft" : hoverable && "hover:bg-fill active:bg-fill",
        className,
      )}
    >
      {renderMain()}
      {trailing && <div className="flex shrink-0 items-center gap-1 pr-4">{trailing}</div>}
    </div>
  );
}
