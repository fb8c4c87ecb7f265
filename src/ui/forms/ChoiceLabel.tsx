/*
 * Wraps a control in a label with an optional second line of text, or in a bare span when there is
 * no label.
 */
import { clsx } from "clsx";
import type { ReactNode } from "react";

export interface ChoiceText {
  label?: ReactNode;
  description?: ReactNode;
}

interface ChoiceLabelProps extends ChoiceText {
  /**
   * Must equal the id of the control in `children`, or pressing the text does nothing to it.
   */
  controlId: string;
  className?: string;
  children: ReactNode;
}

/** Makes the whole row around a tick box, a radio button or a switch its touch target. */
export function ChoiceLabel({ controlId, label, description, className, children }: ChoiceLabelProps) {
  // Without a label the description is left out too, and the control needs a name from elsewhere.
  if (!label) return <span className={clsx("inline-flex shrink-0", className)}>{children}</span>;
  return (
    <label
      htmlFor={controlId}
      className={clsx(
        "flex min-h-11 cursor-pointer items-center gap-3 weak:py-1.5 has-[>:disabled]:cursor-not-allowed has-[>:disabled]:text-subtle",
        className,
      )}
    >
      {children}
      <span className="min-w-0 flex-1">
        {label}
        {description && <span className="block text-muted text-sm">{description}</span>}
      </span>
    </label>
  );
}
