import { X } from "lucide-react";
import type { ReactNode } from "react";
import { useText } from "@/core/language/useText";
import { Chip, ChipRow } from "@/ui/actions/Chip";
import { IconButton } from "@/ui/actions/IconButton";
import { Progress } from "@/ui/content/Progress";
import { Form } from "@/ui/forms/Form";
import { panelTexts } from "./panelTexts";

interface PanelFrameProps {
  title: string;
  subtitle?: string;
  onClose: () => void;
  /** The main action, which stays in view. */
  footer?: ReactNode;
  /** Makes the panel a form, which a button of the footer submits. */
  onSubmit?: () => void;
  children: ReactNode;
}

/** A task's panel above the messages. It scrolls itself, so that the chat stays within reach. */
export function PanelFrame({ title, subtitle, onClose, footer, onSubmit, children }: PanelFrameProps) {
  const t = useText();
  const body = (
    <>
      <div className="min-h-0 overflow-y-auto">
        <div className="mx-auto flex max-w-page flex-col gap-3 px-4 pt-1 pb-3">{children}</div>
      </div>
      {footer && (
        <div className="border-t">
          <div className="mx-auto max-w-page px-4 py-2">{footer}</div>
        </div>
      )}
    </>
  );
  return (
    <section aria-label={title} className="flex max-h-[62%] shrink-0 flex-col border-b bg-surface">
      <header className="mx-auto flex w-full max-w-page items-center gap-2 py-1 pr-2 pl-4">
        <div className="min-w-0 flex-1">
          <h2 className="truncate font-semibold">{title}</h2>
          {subtitle && <p className="truncate text-muted text-xs">{subtitle}</p>}
        </div>
        <IconButton label={t(panelTexts.close)} icon={X} onClick={onClose} />
      </header>
      {onSubmit ? (
        <Form onSubmit={onSubmit} className="contents">
          {body}
        </Form>
      ) : (
        body
      )}
    </section>
  );
}

export function PanelProgress({
  status,
  percent,
  failed,
}: {
  status: string;
  percent: number;
  failed: boolean;
}) {
  return (
    <div className="flex flex-col gap-1.5">
      <p role="status" className="flex justify-between text-sm tabular-nums">
        <span>{status}</span>
        <span className="text-muted">{percent}%</span>
      </p>
      <Progress label={status} value={percent} tone={failed ? "danger" : "accent"} />
    </div>
  );
}

interface PanelChoiceProps<Value> {
  label: string;
  options: readonly { value: Value; label: string; tooltip?: string }[];
  value: Value;
  onChange: (value: Value) => void;
  children?: ReactNode;
}

export function PanelChoice<Value>({ label, options, value, onChange, children }: PanelChoiceProps<Value>) {
  return (
    <fieldset className="min-w-0">
      <legend className="mb-1.5 font-medium text-sm">{label}</legend>
      <ChipRow wrap>
        {options.map((option) => (
          <Chip
            key={option.label}
            title={option.tooltip}
            selected={option.value === value}
            onClick={() => onChange(option.value)}
          >
            {option.label}
          </Chip>
        ))}
        {children}
      </ChipRow>
    </fieldset>
  );
}

/** A panel without a heading of its own, as the task bar above it says enough. */
export function PanelStrip({ label, children }: { label: string; children: ReactNode }) {
  return (
    <section
      aria-label={label}
      className="@container max-h-[58%] shrink-0 overflow-y-auto border-b bg-surface px-4 py-3"
    >
      <div className="mx-auto flex max-w-page flex-col gap-3">{children}</div>
    </section>
  );
}
