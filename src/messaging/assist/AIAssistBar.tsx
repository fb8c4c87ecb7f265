import { Languages, ListCollapse, LoaderCircle, Sparkles, WandSparkles } from "lucide-react";
import { useText } from "@/core/language/useText";
import { Chip, ChipRow } from "@/ui/actions/Chip";
import type { AssistAction } from "./assistActions";
import { texts } from "./texts";

const ACTIONS = [
  { action: "optimize", Icon: WandSparkles },
  { action: "translate", Icon: Languages },
  { action: "summarize", Icon: ListCollapse },
  { action: "draft", Icon: Sparkles },
] as const;

interface AIAssistBarProps {
  busy: AssistAction | null;
  onAction: (action: AssistAction) => void;
  /** A colour for the strip, which takes it faintly. */
  tint?: string;
}

export function AIAssistBar({ busy, onAction, tint }: AIAssistBarProps) {
  const t = useText();
  const faint = (percent: number) => tint && `color-mix(in srgb, ${tint} ${percent}%, transparent)`;
  return (
    <div
      style={{ borderColor: faint(25), backgroundColor: faint(8) }}
      className="animate-fade-in border-b bg-fill"
    >
      <ChipRow
        role="group"
        aria-label={t(texts.assist)}
        className="mx-auto my-0 max-w-wide p-2 max-sm:gap-1.5"
      >
        {ACTIONS.map(({ action, Icon }) => (
          <Chip
            key={action}
            disabled={busy !== null}
            aria-busy={busy === action || undefined}
            onClick={() => onAction(action)}
            className="max-sm:grow max-sm:gap-1 max-sm:px-2 max-sm:text-xs"
          >
            {busy === action ? (
              <LoaderCircle aria-hidden className="animate-spin text-accent" />
            ) : (
              <Icon aria-hidden className="text-accent" />
            )}
            {t(texts[action])}
          </Chip>
        ))}
      </ChipRow>
    </div>
  );
}
