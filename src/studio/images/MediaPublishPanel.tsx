/*
 * Offers the ways to pass on a finished picture: a post in Moments, a mall listing, a QR code,
 * outside platforms and a download. Publishing to Moments or outside first copies the picture with
 * persistPublishMedia and gives up if there is no copy. Both start in one exclusive mutation, as
 * does the download, but the outside post itself goes on in a second one, so the buttons heed
 * both. The words and the inMoments flag belong to the parent, which learns of success through
 * onPublished.
 */
import { Check, Download, QrCode as QrIcon, Radio, Send } from "lucide-react";
import { useRef, useState } from "react";
import { toast } from "sonner";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { explainFailure, withReason } from "@/core/backend/explainFailure";
import { useDeed } from "@/core/deeds/useDeed";
import { langCodeOf, readsChinese } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { ListOnMallButton } from "@/mall/listing/ListOnMallButton";
import { downloadStored, fetchFile } from "@/platform/download";
import { shareBySystem } from "@/platform/systemShare";
import { firstCharacters } from "@/platform/text/firstCharacters";
import { publishPost } from "@/posts/feed/api";
import { downloadAddress } from "@/posts/media/downloadAddress";
import { persistPublishMedia } from "@/posts/media/persistPublishMedia";
import type { PlatformId } from "@/posts/outside/platforms";
import { PublicTexts, type PublicWords } from "@/publishing/delivery/PublicTexts";
import { outsidePost } from "@/publishing/outside/api";
import { PlatformChoice } from "@/publishing/outside/PlatformChoice";
import { texts as outside, refusals } from "@/publishing/outside/texts";
import { wishedPlatforms } from "@/publishing/outside/wishedPlatforms";
import { Button } from "@/ui/actions/Button";
import { QrCode } from "@/ui/content/QrCode";
import { useCanSend } from "@/ui/forms/useCanSend";
import { Dialog } from "@/ui/overlays/Dialog";
import { sayInChat } from "../tasks/api";
import type { ChatTask } from "../tasks/chatTask";
import { texts } from "./texts";

const LONGEST_CAPTION = 1000;

/** On a phone the system's share sheet leads to the album. Gives what to tell the user. */
async function savePicture(address: string) {
  const name = `zumichat-image-${Date.now()}.png`;
  const link = downloadAddress(address, name);
  // The share sheet is tried on phones only. After any answer other than "shared" the code goes on
  // to the ordinary download, while a failed fetch rejects and ends in the caller's error text.
  if (/iPhone|iPad|iPod|Android/i.test(navigator.userAgent)) {
    const file = new File([await fetchFile(link)], name, { type: "image/png" });
    if ((await shareBySystem({ files: [file], title: name })) === "shared") return texts.shareOpened;
  }
  await downloadStored(link, name);
  return texts.downloadStarted;
}

interface MediaPublishPanelProps {
  task: ChatTask;
  imageUrl: string;
  /**
   * Goes only into the metadata of the mall listing; the posts take their text from words.
   */
  topic: string;
  words: PublicWords;
  onEditWords: (words: PublicWords) => void;
  inMoments: boolean;
  onPublished: (place: "moments" | "outside") => void;
}

export function MediaPublishPanel({
  task,
  imageUrl,
  topic,
  words,
  onEditWords,
  inMoments,
  onPublished,
}: MediaPublishPanelProps) {
  const t = useText();
  const sheet = useRef<HTMLDivElement>(null);
  const canSend = useCanSend();
  // One state for both dialogs, so that they cannot be open together.
  const [dialog, setDialog] = useState<"weChat" | "platforms" | null>(null);
  // YouTube, which is ticked where nothing was named, only takes videos.
  const [platforms, setPlatforms] = useState<PlatformId[]>(() =>
    wishedPlatforms(task.draft_data).filter((id) => id !== "youtube"),
  );
  // Takes the work to run as its variable, so that one mutation serves several buttons and they
  // share its pending state and its error toast.
  const action = useExclusiveMutation({
    mutationFn: (run: () => Promise<unknown>) => run(),
    onError: (error) => toast.error(explainFailure(error, refusals)),
  });
  const posting = useDeed(outsidePost(imageUrl), {
    refusals,
    // Also handles partial success. With three platforms chosen and one refused, two are
    // announced, the refused one gets its own error toast and stays ticked, and onPublished is not
    // called.
    onDone({ postIds, failed }, { platforms: chosen }) {
      toast.success(t(texts.publishedOutside(postIds.length)));
      void sayInChat(task, t(texts.watchingLine(postIds.map(({ platform }) => platform).join(" / "))));
      for (const { platform, error } of failed) toast.error(withReason(platform, error));
      // Another press must not post again where it has worked.
      if (failed.length > 0)
        setPlatforms(chosen.filter((id) => failed.some(({ platform }) => platform === id)));
      else onPublished("outside");
    },
  });
  // postOutside does not wait for posting.mutate, so action can settle while the outside post is
  // still under way. Without the second flag the buttons would come back too early.
  const busy = action.isPending || posting.isPending;
  // Spread first on each button, so that later props such as variant or disabled win over it.
  const idle = { size: "sm", variant: "outline", disabled: busy } as const;

  // A failed copy does not reject: it shows the reason and resolves to undefined, which both
  // publishing functions take as the sign to stop.
  const copyPicture = () =>
    persistPublishMedia(imageUrl, { kind: "image" }).catch((error) => {
      toast.error(t(texts.persistFailed(explainFailure(error))));
    });

  async function postOutside() {
    // The same copy as in Moments, so that whoever deletes that takes back this too.
    const media = await copyPicture();
    // An empty description gives way to the title in the caption, and LONGEST_CAPTION limits its
    // length.
    if (media)
      posting.mutate({
        media,
        caption: firstCharacters(words.description || words.title, LONGEST_CAPTION),
        platforms,
      });
  }

  async function publishToMoments() {
    // Checked before the copy is made, so that a refused form stores no picture.
    if (!canSend(sheet.current)) return;
    const picture = await copyPicture();
    if (!picture) return;
    // Picture and thumbnail are the same copy, and both come after the spread words, which
    // therefore cannot replace them.
    const post = {
      user_id: task.user_id,
      type: "moment" as const,
      ...words,
      media_url: picture,
      thumbnail_url: picture,
      original_language: langCodeOf(readsChinese()),
      metadata: { source: "image_task", task_id: task.id, media_kind: "image" },
    };
    // If this rejects, the lines below are skipped and the mutation's onError shows why, so user,
    // chat and parent hear of success only after the post went through.
    await publishPost(post, { imageUrl, ...words });
    toast.success(t(texts.publishedToMoments));
    void sayInChat(task, t(texts.postedLine));
    onPublished("moments");
  }

  // Handles a failure itself, so the mutation sees a resolved promise and shows no second toast.
  const download = () =>
    savePicture(imageUrl).then(
      (outcome) => toast.success(t(outcome)),
      (error) =>
        toast.error(
          t(
            /iPhone|iPad/i.test(navigator.userAgent)
              ? texts.longPress
              : texts.notDownloaded(explainFailure(error)),
          ),
        ),
    );

  return (
    <div ref={sheet} className="grid grid-cols-2 gap-2 *:first:col-span-2">
      <PublicTexts words={words} language={langCodeOf(readsChinese())} onChange={onEditWords} />
      {inMoments ? (
        <Button {...idle} disabled icon={Check}>
          {t(texts.publishedToZumi)}
        </Button>
      ) : (
        <Button {...idle} variant="primary" icon={Send} onClick={() => action.mutate(publishToMoments)}>
          {t(texts.publishToZumi)}
        </Button>
      )}
      <ListOnMallButton
        assetType="image"
        coverUrl={imageUrl}
        title={words.title}
        metadata={{ task_id: task.id, topic }}
        disabled={busy}
      />
      <Button {...idle} icon={QrIcon} onClick={() => setDialog("weChat")}>
        {t(texts.shareToWeChat)}
      </Button>
      <Button {...idle} icon={Radio} onClick={() => setDialog("platforms")}>
        {t(texts.morePlatforms)}
      </Button>
      <Button {...idle} icon={Download} className="col-span-2" onClick={() => action.mutate(download)}>
        {t(texts.saveLocally)}
      </Button>

      <Dialog
        size="sm"
        open={dialog === "weChat"}
        onOpenChange={() => setDialog(null)}
        title={t(texts.scanOnWeChat)}
        description={t(texts.weChatHint)}
      >
        <div className="self-center">
          <QrCode value={imageUrl} label="WeChat QR" size={192} />
        </div>
      </Dialog>
      <Dialog
        open={dialog === "platforms"}
        dismissible={!busy}
        onOpenChange={() => setDialog(null)}
        title={t(texts.platformsTitle)}
        description={t(outside.description)}
        footer={
          <Button loading={busy} disabled={platforms.length === 0} onClick={() => action.mutate(postOutside)}>
            {t(outside.publishTo(platforms.length))}
          </Button>
        }
      >
        <PlatformChoice selected={platforms} onChange={setPlatforms} language="en" />
      </Dialog>
    </div>
  );
}
