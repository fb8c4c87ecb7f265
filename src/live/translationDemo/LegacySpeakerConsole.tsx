import { Clock, Globe, Mic, MicOff, Users } from "lucide-react";
import { useState } from "react";
import { useElapsedSeconds } from "@/core/async/useElapsedSeconds";
import { formatMmSs } from "@/core/format/durations";
import { Button } from "@/ui/actions/Button";
import { IconButton } from "@/ui/actions/IconButton";
import { Badge } from "@/ui/content/Badge";
import { Card } from "@/ui/content/Card";
import { Page } from "@/ui/frame/Page";
import { LiveBadge } from "../liveRoom/LiveBadges";
import { DEMO_AUDIENCE, DEMO_SUBTITLE_LINES } from "./script";
import { useScriptedLines } from "./useScriptedLines";

const LINE_MS = 6000;
const TARGETS = ["en", "ja", "ko"] as const;

export function LegacySpeakerConsole({ onBack }: { onBack: () => void }) {
  const [startedAt, setStartedAt] = useState<number | null>(null);
  const [muted, setMuted] = useState(false);
  const onAir = startedAt !== null;

  return (
    <Page
      title="主讲人控制台"
      subtitle="Speaker Console"
      width="narrow"
      onBack={onBack}
      actions={onAir && <LiveBadge />}
      footer={
        <div className="flex w-full items-center justify-center gap-5">
          <IconButton
            label={muted ? "取消静音 / Unmute" : "静音 / Mute"}
            icon={muted ? MicOff : Mic}
            variant={muted ? "danger" : "secondary"}
            disabled={!onAir}
            onClick={() => setMuted(!muted)}
          />
          <Button
            variant={onAir ? "danger" : "brand"}
            className="size-18 rounded-full"
            onClick={() => setStartedAt(onAir ? null : Date.now())}
          >
            {onAir ? "结束" : "开始"}
          </Button>
        </div>
      }
    >
      <Figures key={startedAt} startedAt={startedAt} />
      {onAir ? <Speech /> : <Silence zh="点击开始直播" en="Tap to start broadcasting" />}
    </Page>
  );
}

function Figures({ startedAt }: { startedAt: number | null }) {
  const seconds = useElapsedSeconds(startedAt);
  return (
    <div className="flex justify-center gap-2">
      <Badge variant="secondary" icon={Users}>
        {startedAt === null ? "0" : DEMO_AUDIENCE}
      </Badge>
      <Badge variant="secondary" icon={Globe}>
        {TARGETS.length} languages
      </Badge>
      <Badge variant="secondary" icon={Clock}>
        {formatMmSs(seconds)}
      </Badge>
    </div>
  );
}

function Speech() {
  const said = useScriptedLines(DEMO_SUBTITLE_LINES, LINE_MS);
  if (said.length === 0) return <Silence zh="等待语音输入..." en="Waiting for speech..." />;
  return said.map(({ time, line }) => (
    <Card key={time} className="animate-rise">
      <p className="flex items-center gap-2 text-muted text-xs tabular-nums">
        {time}
        <Badge variant="accent">原文 Original</Badge>
      </p>
      <p className="mt-2 font-semibold">{line.zh}</p>
      <div className="mt-3 flex flex-col gap-1.5 border-t pt-3">
        {TARGETS.map((code) => (
          <p key={code} className="flex items-baseline gap-2 text-muted text-sm">
            <span className="w-6 shrink-0 font-semibold text-accent text-xs">{code.toUpperCase()}</span>
            <span lang={code}>{line[code]}</span>
          </p>
        ))}
      </div>
    </Card>
  ));
}

function Silence({ zh, en }: { zh: string; en: string }) {
  return (
    <div className="m-auto py-10 text-center">
      <span aria-hidden className="text-5xl">
        🎙️
      </span>
      <p className="mt-4 text-title">{zh}</p>
      <p className="text-muted text-sm">{en}</p>
    </div>
  );
}
