import { lazy, useState } from "react";
import { OnDemand } from "@/core/shell/OnDemand";
import { useOpeningCount } from "@/ui/overlays/useOpeningCount";
import type { MadeVideo } from "./madeVideo";
import type { PublicWords } from "./PublicTexts";

const ChannelSheet = lazy(() => import("./ChannelSheet"));
const MorePlatforms = lazy(() => import("../outside/MorePlatforms"));

interface PublishSheetsProps {
  open: boolean;
  onClose: () => void;
  video: MadeVideo;
}

/** Publishes a made video on a channel of the app or, from there, on outside platforms. */
export function PublishSheets({ open, onClose, video: made }: PublishSheetsProps) {
  const [edited, setEdited] = useState<(PublicWords & { videoUrl: string }) | null>(null);
  const video = edited?.videoUrl === made.videoUrl ? { ...made, ...edited } : made;
  const editWords = (words: PublicWords) => setEdited({ ...words, videoUrl: made.videoUrl });
  const [outside, setOutside] = useState(false);
  const channelsOpened = useOpeningCount(open && !outside) > 0;
  const platformsOpened = useOpeningCount(open && outside) > 0;

  function close() {
    setOutside(false);
    onClose();
  }

  return (
    <>
      <OnDemand onFail={close}>
        {channelsOpened && (
          <ChannelSheet
            open={open && !outside}
            onClose={close}
            onMorePlatforms={() => setOutside(true)}
            video={video}
            onEditWords={editWords}
          />
        )}
      </OnDemand>
      <OnDemand onFail={close}>
        {platformsOpened && (
          <MorePlatforms open={open && outside} onClose={close} video={video} onEditWords={editWords} />
        )}
      </OnDemand>
    </>
  );
}
