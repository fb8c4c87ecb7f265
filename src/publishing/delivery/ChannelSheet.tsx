import { useState } from "react";
import { toast } from "sonner";
import * as z from "zod/mini";
import { useExclusiveMutation } from "@/core/async/useExclusiveMutation";
import { currentUserId } from "@/core/auth/session";
import { explainFailure } from "@/core/backend/explainFailure";
import { publishPost } from "@/posts/feed/api";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { ConfirmDialog } from "@/ui/overlays/ConfirmDialog";
import { submitForReview } from "./api";
import { type OwnChannel, PUBLISH_CHANNELS } from "./channels";
import { lastingMedia, type MadeVideo } from "./madeVideo";
import { PublicTexts, type PublicWords } from "./PublicTexts";
import { texts } from "./texts";

/** Answers whether it was published. What stopped it has been told, or is thrown. */
async function publishTo(channel: OwnChannel, video: MadeVideo): Promise<boolean> {
  const { title, description, intent, source, language } = video;
  const user_id = await currentUserId();
  if (!user_id) toast.error(texts.signInFirst[language]);
  const stored = user_id && (await lastingMedia(video));
  if (!stored) return false;

  const work = { user_id, title, description, thumbnail_url: stored.thumbnail };
  if ("review" in channel) {
    const metadata = { intent, source, draft_data: z.json().safeParse(video.draftData).data ?? null };
    await submitForReview({
      ...work,
      channel: channel.id,
      content_type: "video",
      content_url: stored.media,
      metadata,
    });
    toast.success(texts.submitted[language]);
  } else {
    // Anyone reads a post. The draft holds the addresses of the user's own uploads, and names whom the video is for.
    const metadata = { intent, source, draft_data: null };
    // A moment shows no title.
    const words = channel.type === "moment" && !description ? { title: null, description: title } : {};
    await publishPost({ ...work, ...words, type: channel.type, media_url: stored.media, metadata }, video);
    toast.success(texts.publishedTo(channel.name)[language]);
  }
  return true;
}

interface ChannelSheetProps {
  open: boolean;
  onClose: () => void;
  onMorePlatforms: () => void;
  video: MadeVideo;
  onEditWords: (words: PublicWords) => void;
}

export default function ChannelSheet({
  open,
  onClose,
  onMorePlatforms,
  video,
  onEditWords,
}: ChannelSheetProps) {
  const { language } = video;
  const [channel, setChannel] = useState<OwnChannel>(PUBLISH_CHANNELS[0]);
  const [confirming, setConfirming] = useState(false);
  const publish = useExclusiveMutation({
    mutationFn: (chosen: OwnChannel) => publishTo(chosen, video),
    onSuccess: (published) => published && onClose(),
    onError: (error) => toast.error(texts.publishFailed(explainFailure(error))[language]),
    onSettled: () => setConfirming(false),
  });

  function choose(chosen: (typeof PUBLISH_CHANNELS)[number]) {
    if (chosen.id === "more_platforms") return onMorePlatforms();
    setChannel(chosen);
    setConfirming(true);
  }

  return (
    <>
      <BottomSheet open={open} onOpenChange={onClose} title={texts.pickChannel[language]}>
        <ListGroup>
          {PUBLISH_CHANNELS.map((each) => (
            <ListRow
              key={each.id}
              leading={
                <span aria-hidden className="text-headline">
                  {each.icon}
                </span>
              }
              title={each.name[language]}
              description={each.subtitle[language]}
              onClick={() => choose(each)}
            />
          ))}
        </ListGroup>
      </BottomSheet>
      <ConfirmDialog
        open={confirming}
        onOpenChange={setConfirming}
        title={texts.publishTo(channel.name)[language]}
        description={("review" in channel ? channel.review : texts.publishesAtOnce(channel.name))[language]}
        cancelLabel={texts.cancel[language]}
        confirmLabel={texts.confirm[language]}
        loading={publish.isPending}
        onConfirm={() => publish.mutate(channel)}
      >
        <PublicTexts words={video} language={language} onChange={onEditWords} />
      </ConfirmDialog>
    </>
  );
}
