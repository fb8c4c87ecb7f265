import { Sparkles } from "lucide-react";
import * as z from "zod/mini";
import { readsChinese } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { optionalText } from "@/platform/text/optionalText";
import { Card } from "@/ui/content/Card";
import { EXPRESS_INTENT_LABELS } from "../../../supabase/functions/_shared/catalogues/expressLabels";
import { shortName, type VideoAction, VideoActionBar } from "../delivery/VideoActionBar";
import { type ExpressIntent, expressIntent } from "./expressIntents";
import { EXPRESS_INTENT_CLOSING_LINES, texts } from "./texts";

const EXPRESS_INTENT_HIGHLIGHT: Record<ExpressIntent, VideoAction> = {
  gratitude: "send",
  blessing: "send",
  confession: "send",
  apology: "save",
  memory: "save",
  self_encourage: "save",
};

const successCard = z.object({
  intent: expressIntent,
  video_url: z.string(),
  thumbnail_url: z.nullish(z.string()),
  /** Whom the video is for; in a self-encouragement, what troubles the user. */
  q1_answer: z.nullish(z.string()),
  draft_data: z.nullish(z.looseObject({ subject: optionalText })),
});

/** A finished gift video, with what can be done with it. */
export function SuccessCardBubble({ payload }: { payload: unknown }) {
  const t = useText();
  const card = successCard.safeParse(payload).data;
  if (!card) return null;

  const { intent } = card;
  const label = EXPRESS_INTENT_LABELS[intent];
  const heading = `My AI · ${t(label)}`;
  const forSelf = intent === "self_encourage";
  // What troubles the user must not become a public title.
  const target = forSelf ? null : card.q1_answer;
  const person = card.draft_data?.subject || (target && shortName(target)) || undefined;
  const title = t(forSelf ? label : texts.titleFor(label, person));
  return (
    <div className="flex w-88 max-w-full flex-col gap-2">
      <Card padding="none">
        <p className="flex items-center gap-1.5 px-3 py-2 font-medium text-sm">
          <Sparkles aria-hidden className="size-4 text-accent" />
          {heading}
        </p>
        {/* biome-ignore lint/a11y/useMediaCaption: a generated clip has no speech to caption */}
        <video
          controls
          playsInline
          preload="metadata"
          aria-label={heading}
          src={card.video_url}
          poster={card.thumbnail_url ?? undefined}
          className="aspect-square max-h-105 w-full bg-black"
        />
      </Card>
      <VideoActionBar
        isCn={readsChinese()}
        videoUrl={card.video_url}
        mode="express"
        target={target}
        forSelf={forSelf}
        title={title}
        draftData={card.draft_data}
        thumbnailUrl={card.thumbnail_url}
        intent={intent}
        highlight={EXPRESS_INTENT_HIGHLIGHT[intent]}
      />
      <p className="px-1 text-muted text-xs italic">{t(EXPRESS_INTENT_CLOSING_LINES[intent])}</p>
    </div>
  );
}
