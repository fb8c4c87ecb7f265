import { clsx } from "clsx";
import { ArrowUp } from "lucide-react";
import { useRef } from "react";
import { texts } from "@/core/chat/texts";
import { useText } from "@/core/language/useText";
import { excessOf } from "@/platform/text/excessOf";
import { IconButton } from "@/ui/actions/IconButton";
import { Form } from "@/ui/forms/Form";
import { isSubmitKey } from "@/ui/forms/isSubmitKey";

const SEND = { en: "Send", zh: "发送" };

interface AskBoxProps {
  value: string;
  onValueChange: (value: string) => void;
  onSend: () => void;
  placeholder: string;
  /** The text can be typed, but not sent yet. */
  busy?: boolean;
  /** The most characters that the text's destination takes. */
  longest?: number;
  className?: string;
}

/** One line to My AI. */
export function AskBox({
  value,
  onValueChange,
  onSend,
  placeholder,
  busy,
  longest = Number.POSITIVE_INFINITY,
  className,
}: AskBoxProps) {
  const t = useText();
  const excess = excessOf(value, longest);
  const field = useRef<HTMLInputElement>(null);

  function submit() {
    if (!value.trim()) field.current?.focus();
    else if (!excess && !busy) onSend();
  }

  return (
    <div className={clsx("flex shrink-0 flex-col gap-2", className)}>
      {excess > 0 && (
        <p role="alert" className="text-balance px-2 text-center text-danger text-sm tabular-nums">
          {t(texts.tooLong(excess))}
        </p>
      )}
      <Form
        onSubmit={submit}
        className={clsx(
          "flex-row items-center gap-2 rounded-full border border-line-strong bg-surface p-1.5 pl-5 shadow-card ring-accent/25 transition",
          "has-[input:focus]:border-accent has-[input:focus]:ring-3",
        )}
      >
        <input
          ref={field}
          aria-label={placeholder}
          placeholder={placeholder}
          enterKeyHint="send"
          value={value}
          onChange={(event) => onValueChange(event.target.value)}
          onKeyDown={(event) => event.key === "Enter" && !isSubmitKey(event) && event.preventDefault()}
          className="h-10 w-full min-w-0 text-ellipsis text-base outline-none placeholder:text-subtle"
        />
        <IconButton
          type="submit"
          label={t(SEND)}
          icon={ArrowUp}
          variant="brand"
          loading={busy}
          disabled={excess > 0}
          className="size-10"
        />
      </Form>
    </div>
  );
}
