/*
 * Shows a labelled value beside a button that copies it. A successful copy sets `copied`, which
 * swaps the icon and starts the timer that swaps it back, while a failed one shows a toast.
 */
import { clsx } from "clsx";
import { Check, Copy } from "lucide-react";
import { useEffect, useState } from "react";
import { toast } from "sonner";
import { useText } from "@/core/language/useText";
import { copyText } from "@/platform/clipboard";
import { IconButton } from "@/ui/actions/IconButton";
import { textRule, texts } from "./texts";

const TICK_MS = 1600;

interface CopyFieldProps {
  label: string;
  value: string;
  /** Shown in place of the value. */
  display?: string;
  large?: boolean;
  mono?: boolean;
}

/**
 * `display` changes only what is seen: with `value` "123456" and `display` "123 456", the
 * clipboard gets "123456".
 */
export function CopyField({ label, value, display = value, large, mono }: CopyFieldProps) {
  const t = useText(textRule);
  const [copied, setCopied] = useState(false);
  useEffect(() => {
    if (!copied) return;
    const timer = setTimeout(setCopied, TICK_MS, false);
    // Stops the timer on unmount. A second copy during the tick leaves `copied` true, so the
    // effect doesn't rerun and the tick still ends 1600 ms after the first.
    return () => clearTimeout(timer);
  }, [copied]);

  async function copy() {
    if (await copyText(value)) setCopied(true);
    else toast.error(t(texts.copyFailed));
  }

  return (
    <div className="flex items-center gap-3 px-4 py-3">
      <div className="min-w-0 flex-1">
        <p className="text-muted text-xs">{label}</p>
        <p className={clsx("select-all", large ? "text-headline" : "truncate", mono && "font-mono")}>
          {display}
        </p>
      </div>
      <IconButton
        label={t(texts.copy(label))}
        icon={copied ? Check : Copy}
        variant="secondary"
        className={clsx(copied && "text-success")}
        onClick={copy}
      />
    </div>
  );
}
