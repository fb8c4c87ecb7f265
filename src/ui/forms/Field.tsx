import { clsx } from "clsx";
import { createContext, type ReactNode, use, useId, useState } from "react";
import { FieldNoticeContext } from "./useLengthLimit";

interface ControlAttributes {
  id?: string;
  "aria-describedby"?: string;
  "aria-invalid"?: boolean;
  "aria-required"?: boolean;
}

const FieldContext = createContext<ControlAttributes>({});

/** The attributes that tie a control to the label and the message of the field around it. */
export function useFieldControl() {
  return use(FieldContext);
}

interface FieldProps {
  label: ReactNode;
  hint?: ReactNode;
  /** Replaces the hint and marks the control as invalid. */
  error?: ReactNode;
  /** Stands opposite the label: a counter, a link. */
  aside?: ReactNode;
  required?: boolean;
  className?: string;
  children: ReactNode;
}

/**
 * It comes under the field, where a phone's keyboard or a panel's buttons may begin. A long text would lose sight of the
 * line that is being written.
 */
function bringIntoSight(message: HTMLElement | null) {
  if (message?.parentElement?.querySelector("input:focus")) message.scrollIntoView({ block: "nearest" });
}

export function Field({ label, hint, error: ownError, aside, required, className, children }: FieldProps) {
  const id = useId();
  const [notice, showNotice] = useState("");
  const error = ownError || notice;
  const messageId = `${id}-message`;
  const control = {
    id,
    "aria-describedby": error || hint ? messageId : undefined,
    "aria-invalid": error ? true : undefined,
    "aria-required": required,
  };
  return (
    <div className={clsx("flex min-w-0 flex-col gap-1.5", className)}>
      <div className="flex items-baseline gap-1 text-sm">
        <label htmlFor={id} className="font-medium text-muted">
          {label}
        </label>
        {required && (
          <span aria-hidden className="text-danger">
            *
          </span>
        )}
        {aside && <div className="ml-auto pl-2 text-subtle text-xs tabular-nums">{aside}</div>}
      </div>
      <FieldContext value={control}>
        <FieldNoticeContext value={showNotice}>{children}</FieldNoticeContext>
      </FieldContext>
      {error ? (
        <div key="error" ref={bringIntoSight} id={messageId} role="alert" className="text-danger text-sm">
          {error}
        </div>
      ) : (
        hint && (
          <div id={messageId} className="text-subtle text-xs">
            {hint}
          </div>
        )
      )}
    </div>
  );
}
