import { clsx } from "clsx";
import { Sparkles } from "lucide-react";
import { useText } from "@/core/language/useText";
import { buttonVariants, pressable } from "@/ui/actions/buttonStyle";
import { softTone } from "@/ui/tone";
import { texts } from "./texts";

interface AIAssistToggleButtonProps {
  on: boolean;
  onClick: () => void;
  /** Only the icon on a phone, for a header that needs its room for the title. */
  compact?: boolean;
}

export function AIAssistToggleButton({ on, onClick, compact }: AIAssistToggleButtonProps) {
  const t = useText();
  return (
    <button
      type="button"
      title={t(texts.assist)}
      aria-pressed={on}
      onClick={onClick}
      className={clsx(
        pressable,
        on ? softTone.success : buttonVariants.secondary,
        "h-8 shrink-0 gap-1.5 rounded-full px-3 font-semibold text-xs",
        compact && "max-sm:px-2",
      )}
    >
      <Sparkles aria-hidden className="size-4" />
      <span className={clsx(compact && "max-sm:sr-only")}>{t(texts.assist)}</span>
    </button>
  );
}
