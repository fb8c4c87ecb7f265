import { CircleAlert, Video } from "lucide-react";
import { useState } from "react";
import * as z from "zod/mini";
import { IntentCard, type IntentCardProps, IntentText } from "@/core/intents/IntentCard";
import { firstText, paramsOf } from "@/core/intents/intentResult";
import { useLanguage } from "@/core/language/LanguageProvider";
import { langCodeOf, readsChinese } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { copyText } from "@/platform/clipboard";
import { openExternalLink } from "@/platform/openExternalLink";
import { firstCharacters } from "@/platform/text/firstCharacters";
import { PublishSheets } from "@/publishing/delivery/PublishSheets";
import { Button } from "@/ui/actions/Button";
import { Alert } from "@/ui/content/Alert";
import { Progress } from "@/ui/content/Progress";
import { Skeleton } from "@/ui/frame/Skeleton";
import { Spinner } from "@/ui/frame/Spinner";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { useGenerationClock } from "../predictions/progress";
import { texts } from "./texts";
import { type ClipWish, useMediaAction } from "./useMediaAction";

const wishSchema = z.object({
  prompt: z.catch(z.string().check(z.trim()), ""),
  aspect_ratio: z.catch(z.string(), "9:16"),
  duration: z.catch(z.number(), 5),
});

function Running() {
  const t = useText();
  const { percent, elapsed, secondsLeft } = useGenerationClock();
  return (
    <>
      <p className="flex items-center gap-2 text-sm">
        <Spinner size="sm" />
        {t(texts.makingTakes)}
      </p>
      <Progress label={t(texts.making)} value={percent} />
      <p className="-mt-1 flex justify-between gap-2 text-muted text-xs tabular-nums">
        <span>{Math.floor(percent)}%</span>
        <span>{t(texts.timeLeft(elapsed, secondsLeft))}</span>
      </p>
      <div className="space-y-0.5 rounded-control bg-fill p-2.5 text-muted text-xs">
        <p className="font-medium text-fg">{t(texts.meanwhile)}</p>
        {texts.tips.map((tip) => (
          <p key={tip.en}>{t(tip)}</p>
        ))}
      </div>
    </>
  );
}

interface DoneProps extends Pick<IntentCardProps, "result" | "onResult" | "onUserText"> {
  videoUrl: string;
  wish: ClipWish;
}

function Done({ videoUrl, wish, result, onResult, onUserText = onResult }: DoneProps) {
  const t = useText();
  const { lang } = useLanguage();
  const [publishing, setPublishing] = useState(false);
  const actions = {
    [t(texts.download)]: () => openExternalLink(videoUrl),
    [t(texts.copyLink)]: async () => (await copyText(videoUrl)) && onResult(t(texts.linkCopied)),
    [t(texts.publish)]: () => setPublishing(true),
    // My AI takes it up as the user's next wish, so the clip gets a card of its own.
    [t(texts.oneMore)]: () => onUserText(t(texts.wishAgain(wish.aspect_ratio, wish.duration, wish.prompt))),
  };
  return (
    <>
      {/* biome-ignore lint/a11y/useMediaCaption: a generated clip has no captions */}
      <video
        src={videoUrl}
        controls
        playsInline
        preload="metadata"
        className="h-44 w-full rounded-control bg-black"
      />
      <p className="-mb-1 text-muted text-xs">{t(texts.next)}</p>
      <div className="flex flex-wrap gap-2 *:flex-auto">
        {Object.entries(actions).map(([label, act]) => (
          <Button key={label} size="sm" variant="outline" onClick={act}>
            {label}
          </Button>
        ))}
      </div>
      <PublishSheets
        open={publishing}
        onClose={() => setPublishing(false)}
        video={{
          videoUrl,
          thumbnailUrl: null,
          title: firstCharacters(wish.prompt, LONGEST.posts.title),
          description: null,
          intent: null,
          source: "myai_oneclick",
          draftData: { wish: { words: firstText(result, "user_text") } },
          language: langCodeOf(readsChinese("zhOnly", lang)),
        }}
      />
    </>
  );
}

function Generation({ wish, ...card }: IntentCardProps & { wish: ClipWish }) {
  const t = useText();
  const { state, retry } = useMediaAction(card, wish);
  return (
    <IntentCard>
      <p className="flex items-center gap-2 font-medium text-sm">
        <Video aria-hidden className="size-4 text-accent" />
        {t(texts.clip(wish.aspect_ratio, wish.duration))}
      </p>
      <div className="rounded-control bg-fill px-2.5 py-2 text-muted text-sm">
        <p className="line-clamp-2">{wish.prompt}</p>
      </div>
      {state.status === "looking" && <Skeleton className="h-72" />}
      {state.status === "running" && <Running />}
      {state.status === "done" && <Done {...card} videoUrl={state.videoUrl} wish={wish} />}
      {state.status === "error" && (
        <Alert
          variant="destructive"
          action={
            <Button size="sm" variant="outline" onClick={retry}>
              {t(texts.retry)}
            </Button>
          }
        >
          {state.reason}
        </Alert>
      )}
    </IntentCard>
  );
}

/** Makes one short video from a prompt, inside the chat and without a task. */
export default function MediaActionBubble(card: IntentCardProps) {
  const t = useText();
  const wish = wishSchema.parse(paramsOf(card.result));
  if (wish.prompt) return <Generation {...card} wish={wish} />;
  return (
    <IntentText>
      <CircleAlert aria-hidden className="mr-1.5 inline size-4 align-[-0.15em] text-warning" />
      {t(texts.askForScene)}
    </IntentText>
  );
}
