/*
 * A titled part of a page: a heading row, with an optional description and action, above whatever
 * children it is given.
 */
import { clsx } from "clsx";
import { type ReactNode, useId } from "react";

interface SectionProps {
  title: ReactNode;
  description?: ReactNode;
  action?: ReactNode;
  className?: string;
  children?: ReactNode;
}

export function Section({ title, description, action, className, children }: SectionProps) {
  // Unique to each instance, so several sections on one page each take their accessible name from
  // their own `h2`.
  const titleId = useId();
  return (
    <section aria-labelledby={titleId} className={clsx("flex min-w-0 flex-col weak:gap-3", className)}>
      <div className="flex flex-wrap items-center gap-x-3 gap-y-1 px-1">
        <div className="min-w-min flex-1">
          <h2 id={titleId} className="font-semibold">
            {title}
          </h2>
          {description && <p className="text-muted text-sm">{description}</p>}
        </div>
        {action}
      </div>
      {children}
    </section>
  );
}
