import { clsx } from "clsx";
import { Ear, type LucideIcon, Speech } from "lucide-react";
import { useText } from "@/core/language/useText";
import { texts } from "./texts";
import type { VoiceChatView } from "./VoiceChat";
import { WaveformIndicator } from "./WaveformIndicator";

interface AssistantStageProps {
  view: VoiceChatView;
  name: string;
  emoji: string;
  /** Sets the colour of the circle and its wave. */
  colorClassName: string;
}

export function AssistantStage({ view, name, emoji, colorClassName }: AssistantStageProps) {
  const active = view.playing || view.status === "listening";
  return (
    <>
      <div aria-hidden className={clsx("relative grid size-36 shrink-0 place-items-center", colorClassName)}>
        <div className="pointer-events-none absolute -inset-24 bg-radial-[closest-side] from-current/25 to-transparent" />
        {active && (
          <div className="absolute inset-0 animate-ripple rounded-full border-2 border-current/50" />
        )}
        <div className="relative grid size-full place-items-center rounded-full border border-current/40 bg-current/10 text-5xl">
          {active ? <WaveformIndicator /> : emoji}
        </div>
      </div>
      <h3 className="relative mt-3 text-headline">{name}</h3>
    </>
  );
}

function Party({ icon: Icon, label, tag }: { icon: LucideIcon; label: string; tag: string }) {
  return (
    <div className="flex w-24 flex-col items-center gap-1">
      <span className="mb-2 grid size-20 place-items-center rounded-full border border-line-strong bg-fill">
        <Icon aria-hidden className="size-8" />
      </span>
      <span className="font-semibold">{tag}</span>
      <span className="text-muted text-xs">{label}</span>
    </div>
  );
}

export function TranslationStage({ view: { direction, status, playing } }: { view: VoiceChatView }) {
  const t = useText();
  const source = t(direction.source.tag);
  const target = t(direction.target.tag);
  return (
    <>
      <div className="flex items-start gap-4">
        <Party icon={Speech} label={t(texts.speaker)} tag={source} />
        <div className="flex h-20 w-14 flex-col items-center justify-end gap-2 text-success">
          <span className="grid h-8 place-items-center text-3xl">
            {playing || status === "translating" ? (
              <WaveformIndicator />
            ) : (
              <span className="h-px w-12 bg-current" />
            )}
          </span>
          <span className="font-semibold text-xs">AI</span>
        </div>
        <Party icon={Ear} label={t(texts.listener)} tag={target} />
      </div>
      <p className="mt-2 rounded-full bg-success-soft px-4 py-1.5 font-medium text-sm text-success">
        {source} → {target}
      </p>
    </>
  );
}
