import { X } from "lucide-react";
import { Chip } from "@/ui/actions/Chip";
import { IconButton } from "@/ui/actions/IconButton";
import { Slider } from "@/ui/forms/Slider";
import type { PickText } from "../requestMicrophone";
import { texts } from "./texts";

const PRESETS = [
  { level: 0, name: texts.silent },
  { level: 30, name: texts.background },
  { level: 100, name: texts.full },
];

interface TheirVoicePanelProps {
  level: number;
  onChange: (level: number) => void;
  onClose: () => void;
  t: PickText;
}

/** In a low window it opens behind the buttons. */
function bringIntoView(panel: HTMLElement | null) {
  panel?.scrollIntoView({ block: "end" });
}

/** How much of the peer's own voice is heard behind the translation. */
export function TheirVoicePanel({ level, onChange, onClose, t }: TheirVoicePanelProps) {
  return (
    <div
      ref={bringIntoView}
      className="mb-5 w-full max-w-sm scroll-mb-40 animate-rise rounded-sheet border bg-raised px-5 pt-3 pb-4 shadow-float"
    >
      <div className="flex items-center justify-between">
        <p className="font-medium tabular-nums">
          {t(texts.theirVoice)} {level}%
        </p>
        <IconButton label={t(texts.close)} icon={X} size="sm" className="-mr-2" onClick={onClose} />
      </div>
      <Slider label={t(texts.theirVoice)} min={0} max={100} step={1} value={level} onValueChange={onChange} />
      <div className="grid grid-cols-3 gap-2">
        {PRESETS.map((preset) => (
          <Chip key={preset.level} selected={preset.level === level} onClick={() => onChange(preset.level)}>
            {t(preset.name)}
          </Chip>
        ))}
      </div>
    </div>
  );
}
