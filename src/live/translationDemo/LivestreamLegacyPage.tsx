import { clsx } from "clsx";
import { useState } from "react";
import { CardButton } from "@/ui/content/Card";
import { Page } from "@/ui/frame/Page";
import { LegacySpeakerConsole } from "./LegacySpeakerConsole";
import { LegacyViewerConsole } from "./LegacyViewerConsole";

const SIDES = [
  {
    side: "speaker",
    emoji: "🎙️",
    tint: "bg-danger-soft",
    title: "开始直播 / Start Broadcasting",
    line: "主讲人控制台 · AI实时翻译",
  },
  {
    side: "viewer",
    emoji: "👁️",
    tint: "bg-accent-soft",
    title: "观看直播 / Join as Viewer",
    line: "选择语言 · 字幕+语音翻译",
  },
] as const;

/** A scripted demonstration of a translated stream. It touches no backend and no device. */
export default function LivestreamLegacyPage() {
  const [view, setView] = useState<"choose" | "speaker" | "viewer">("choose");
  const back = () => setView("choose");
  if (view === "speaker") return <LegacySpeakerConsole onBack={back} />;
  if (view === "viewer") return <LegacyViewerConsole onBack={back} />;

  return (
    <Page width="narrow">
      <div className="py-8 text-center">
        <span aria-hidden className="text-6xl">
          🌐
        </span>
        <h1 className="mt-5 text-headline">AI 同声传译直播</h1>
        <p className="mt-1 text-muted">AI Live Translation Stream</p>
      </div>
      {SIDES.map(({ side, emoji, tint, title, line }) => (
        <CardButton key={side} className="flex items-center gap-4" onClick={() => setView(side)}>
          <span
            aria-hidden
            className={clsx("grid size-14 shrink-0 place-items-center rounded-card text-2xl", tint)}
          >
            {emoji}
          </span>
          <span>
            <span className="block font-semibold">{title}</span>
            <span className="text-muted text-sm">{line}</span>
          </span>
        </CardButton>
      ))}
    </Page>
  );
}
