import { clsx } from "clsx";
import { type ReactNode, useId } from "react";
import { Card, CardDescription, CardTitle } from "@/ui/content/Card";

interface SettingCardProps {
  title: string;
  /** Stands opposite the title: the present value, a count. */
  figure?: ReactNode;
  note?: string;
  className?: string;
  children?: ReactNode;
}

export function SettingCard({ title, figure, note, className, children }: SettingCardProps) {
  const titleId = useId();
  return (
    <Card role="group" aria-labelledby={titleId} className={clsx("flex flex-col gap-3", className)}>
      <div>
        <div className="flex items-baseline justify-between gap-3">
          <CardTitle id={titleId}>{title}</CardTitle>
          <span className="font-semibold text-accent tabular-nums">{figure}</span>
        </div>
        {note && <CardDescription>{note}</CardDescription>}
      </div>
      {children}
    </Card>
  );
}
