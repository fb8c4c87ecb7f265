import { Captions, Globe, Users, Volume2, VolumeX } from "lucide-react";
import { useState } from "react";
import { Chip, ChipRow } from "@/ui/actions/Chip";
import { Badge } from "@/ui/content/Badge";
import { Card } from "@/ui/content/Card";
import { ScrollingLog } from "@/ui/content/ScrollingLog";
import { Page } from "@/ui/frame/Page";
import { LiveBadge } from "../liveRoom/LiveBadges";
import { DEMO_AUDIENCE, DEMO_TRANSCRIPT_LINES, type DemoLanguage } from "./script";
import { useScriptedLines } from "./useScriptedLines";

const LINE_MS = 5000;

type Outputs = { voice: boolean; subtitles: boolean };

interface DemoStreamProps {
  language: DemoLanguage;
  outputs: Outputs;
  onOutputsChange(outputs: Outputs): void;
  onChooseLanguage(): void;
}

export function DemoStream({ language, outputs, onOutputsChange, onChooseLanguage }: DemoStreamProps) {
  const { voice, subtitles } = outputs;
  const lines = useScriptedLines(DEMO_TRANSCRIPT_LINES, LINE_MS);
  const latest = lines.at(-1);

  return (
    <Page
      title="AI同声传译"
      width="narrow"
      onBack={onChooseLanguage}
      leading={<LiveBadge />}
      actions={
        <Badge variant="secondary" icon={Users}>
          {DEMO_AUDIENCE}
        </Badge>
      }
      footer={voice && latest && <VoiceBars label={language.label} />}
    >
      <ChipRow wrap>
        <Chip icon={Globe} onClick={onChooseLanguage}>
          {language.flag} {language.label}
        </Chip>
        <Chip
          icon={voice ? Volume2 : VolumeX}
          selected={voice}
          onClick={() => onOutputsChange({ ...outputs, voice: !voice })}
        >
          {voice ? "语音 ON" : "语音 OFF"}
        </Chip>
        <Chip
          icon={Captions}
          selected={subtitles}
          onClick={() => onOutputsChange({ ...outputs, subtitles: !subtitles })}
        >
          字幕
        </Chip>
      </ChipRow>

      <div className="dark relative flex aspect-video flex-col items-center justify-center rounded-card border bg-canvas pb-12 text-fg">
        <span aria-hidden className="text-4xl">
          🎙️
        </span>
        <p className="mt-2 text-sm">主讲人直播画面</p>
        <p className="text-muted text-xs">Speaker Video Feed</p>
        {subtitles && latest && (
          <div className="absolute inset-x-2 bottom-2 rounded-control bg-raised px-3 py-1.5 text-center">
            <Translated line={latest} code={language.code} />
          </div>
        )}
      </div>

      <h2 className="font-semibold text-sm">📝 翻译记录 / Transcript</h2>
      <ScrollingLog
        label="翻译记录 / Transcript"
        revision={lines.length}
        className="min-h-28 basis-0 gap-2 scroll-smooth"
      >
        {!latest && (
          <p className="py-6 text-center text-muted text-sm">等待直播内容... Waiting for content...</p>
        )}
        {lines.map((line) => (
          <Card key={line.zh} padding="sm" className="animate-rise">
            <Translated line={line} code={language.code} />
          </Card>
        ))}
      </ScrollingLog>
    </Page>
  );
}

function Translated({
  line,
  code,
}: {
  line: (typeof DEMO_TRANSCRIPT_LINES)[number];
  code: DemoLanguage["code"];
}) {
  return (
    <>
      <p lang={code} dir="auto" className="font-medium text-sm">
        {line[code]}
      </p>
      <p className="text-muted text-xs">{line.zh}</p>
    </>
  );
}

function VoiceBars({ label }: { label: string }) {
  const [bars] = useState(() =>
    Array.from({ length: 5 }, (_, bar) => ({
      height: 8 + Math.random() * 12,
      animationDelay: `${bar * 100}ms`,
    })),
  );
  return (
    <p className="flex w-full items-center justify-center gap-1 text-muted text-sm">
      {bars.map((style) => (
        <span key={style.animationDelay} style={style} className="w-1 animate-pulse rounded-full bg-accent" />
      ))}
      <span className="ml-2">🔊 {label} 语音翻译中...</span>
    </p>
  );
}
