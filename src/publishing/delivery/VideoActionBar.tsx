import { lazy, useState } from "react";
import { toast } from "sonner";
import { useExclusive } from "@/core/async/useExclusive";
import { langCodeOf } from "@/core/language/text";
import { OnDemand } from "@/core/shell/OnDemand";
import { copyText } from "@/platform/clipboard";
import { downloadFromAddress } from "@/platform/download";
import { openExternalLink } from "@/platform/openExternalLink";
import { firstCharacters } from "@/platform/text/firstCharacters";
import { downloadAddress } from "@/posts/media/downloadAddress";
import { Button } from "@/ui/actions/Button";
import { useOpeningCount } from "@/ui/overlays/useOpeningCount";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { briefOf, type MadeVideo, withSound } from "./madeVideo";
import { PublishSheets } from "./PublishSheets";
import { texts } from "./texts";

const SendToNumberSheet = lazy(() => import("../sendTo/SendToNumberSheet"));

export type VideoAction = "send" | "publish" | "save";

interface VideoActionBarProps {
  videoUrl: string;
  isCn: boolean;
  /** Under a gift video, or under the result of a video task. */
  mode: "express" | "oneclick";
  /** The recipient, as the user typed it. */
  target?: string | null;
  /** The video has no recipient to be sent to. */
  forSelf?: boolean;
  highlight?: VideoAction;
  intent?: string;
  /** The generation's draft, which names the voice-over and the music. */
  draftData?: unknown;
  thumbnailUrl?: string | null;
  title?: string;
  description?: string | null;
  /** Asks whether to go on with the video as it is. */
  askFirst?: () => Promise<boolean>;
}

/** Whoever is asked for a person may tell more: "Mum, she turns sixty". */
export function shortName(told: string) {
  const name = told.trim().split(/[,，、。;；:：!！?？\n]/, 1)[0] || told;
  if (/\p{Script=Han}/u.test(name)) return firstCharacters(name, 8);
  // The same in letters is no name yet: "My mum R".
  return /^.{1,24}(?=\s|$)/u.exec(name)?.[0] ?? firstCharacters(name, 24);
}

/** What can be done with a video that My AI has made. */
export function VideoActionBar({ isCn, mode, forSelf, highlight, askFirst, ...given }: VideoActionBarProps) {
  const language = langCodeOf(isCn);
  const express = mode === "express";
  const recipient = given.target ? shortName(given.target) : texts.them[language];
  // That of a video task is what its owner has said to My AI, such as "make it slower", and not for viewers.
  const brief = express && briefOf(given.draftData);
  const video: MadeVideo = {
    videoUrl: given.videoUrl,
    thumbnailUrl: given.thumbnailUrl ?? null,
    title: firstCharacters(given.title || texts.videoFor(recipient)[language], LONGEST.posts.title),
    description: firstCharacters(given.description || brief || "", LONGEST.posts.description) || null,
    intent: given.intent ?? null,
    source: express ? "myai_express" : "myai_oneclick",
    draftData: given.draftData,
    language,
  };

  const [saving, runSave] = useExclusive();
  const [sheet, setSheet] = useState<"publish" | "send" | null>(null);
  const close = () => setSheet(null);
  const sendOpened = useOpeningCount(sheet === "send") > 0;

  async function copyLink() {
    if (await copyText(video.videoUrl)) toast.success(texts.copied(recipient)[language]);
    else toast.error(texts.copyFailed[language]);
  }

  async function save() {
    const fileName = `zumichat-${video.intent ?? "video"}-${Date.now()}.mp4`;
    const address = await withSound(video);
    if (!address) return;
    const link = downloadAddress(address, fileName);
    const download = () => downloadFromAddress(link, fileName);
    try {
      download();
    } catch (error) {
      console.warn("[publishing/delivery] the download did not start:", error);
      openExternalLink(link);
      toast.error(texts.saveFailed[language]);
      return;
    }
    // After a long mix the tap is forgotten, and the browser may have blocked the download's window.
    const again = address === video.videoUrl ? undefined : { label: texts.save[language], onClick: download };
    toast.success(texts.downloadStarted[language], { action: again });
  }

  const ifReady = (act: () => void) => async () => {
    if (!askFirst || (await askFirst())) act();
  };

  const look = (action?: VideoAction) =>
    ({
      size: "sm",
      variant: express && action && action === highlight ? "primary" : "outline",
      disabled: saving,
    }) as const;
  const sendButton = (
    <Button {...look()} onClick={ifReady(() => setSheet("send"))}>
      {texts.sendToNumber[language]}
    </Button>
  );

  return (
    <div className={express ? "grid grid-cols-2 gap-2 *:last:odd:col-span-2" : "flex gap-2 *:flex-auto"}>
      {express && !forSelf && (
        <Button {...look("send")} onClick={copyLink}>
          <span className="truncate">{texts.sendTo(recipient)[language]}</span>
        </Button>
      )}
      {express && sendButton}
      <Button {...look("publish")} onClick={ifReady(() => setSheet("publish"))}>
        {texts.publish[language]}
      </Button>
      {!express && sendButton}
      <Button {...look("save")} loading={saving} onClick={ifReady(() => runSave(save))}>
        {(express ? texts.saveLocal : texts.save)[language]}
      </Button>
      <PublishSheets open={sheet === "publish"} onClose={close} video={video} />
      <OnDemand onFail={close}>
        {sendOpened && <SendToNumberSheet open={sheet === "send"} onClose={close} video={video} />}
      </OnDemand>
    </div>
  );
}
