/*
 * Shows a finished image with what can be done next: download it, generate again, list it on the
 * mall, publish it, start another or leave the task. Publishing happens in a bottom sheet, whose
 * open state, edited words and record of a post to moments are held by the component around it.
 * The panel in the sheet reports back through callbacks, which update that state.
 */
import { Download, RefreshCw, Share2 } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { useText } from "@/core/language/useText";
import { ListOnMallButton } from "@/mall/listing/ListOnMallButton";
import { downloadStored } from "@/platform/download";
import { firstCharacters } from "@/platform/text/firstCharacters";
import { downloadAddress } from "@/posts/media/downloadAddress";
import type { PublicWords } from "@/publishing/delivery/PublicTexts";
import { Button } from "@/ui/actions/Button";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { LONGEST } from "../../../supabase/functions/_shared/catalogues/textLimits";
import type { ChatTask } from "../tasks/chatTask";
import { panelTexts } from "../tasks/panelTexts";
import { useTaskMode } from "../tasks/TaskModeProvider";
import type { ImageProject } from "./api";
import { MediaPublishPanel } from "./MediaPublishPanel";
import { texts } from "./texts";

interface ImageResultProps {
  task: ChatTask;
  project: ImageProject;
  imageUrl: string;
  onRegenerate: () => void;
  onMakeAnother: () => void;
}

export function ImageResult({ task, project, imageUrl, onRegenerate, onMakeAnother }: ImageResultProps) {
  const t = useText();
  const { exitTask } = useTaskMode();
  const [publishing, setPublishing] = useState(false);
  // Turns true after a post to moments and is never set back, so the publishing panel still learns
  // of it when the sheet is opened again.
  const [inMoments, setInMoments] = useState(false);
  const { id, prompt, aspect_ratio, style } = project;
  // Title and description both start as the prompt, each cut to its own limit for posts. The
  // prompt is read only on the first render; after that the user's edits stand, even if `project`
  // changes while this stays mounted.
  const [words, setWords] = useState<PublicWords>({
    title: firstCharacters(prompt, LONGEST.posts.title),
    description: firstCharacters(prompt, LONGEST.posts.description),
  });

  // The first eight characters of the id tell downloads apart: an id that begins "3f2a9c1e-77"
  // gives a name ending in "3f2a9c1e.png".
  const fileName = `zumi-image-${id.slice(0, 8)}.png`;
  // The file name goes into the address as well as to the download itself. A failure ends in a
  // toast, so the click handler leaves no rejected promise behind.
  const download = () =>
    downloadStored(downloadAddress(imageUrl, fileName), fileName).catch(() =>
      toast.error(t(texts.downloadFailed)),
    );
  // Used twice below, on the panel and at the top of the publishing sheet, so a change of its size
  // or classes shows in both.
  const picture = (
    <img
      src={imageUrl}
      alt={prompt}
      className="h-44 short:h-36 w-full shrink-0 rounded-card bg-fill object-contain"
    />
  );

  return (
    <>
      {picture}
      <div className="grid grid-cols-2 gap-2">
        <Button size="sm" variant="outline" icon={Download} onClick={download}>
          {t(texts.download)}
        </Button>
        <Button size="sm" variant="outline" icon={RefreshCw} onClick={onRegenerate}>
          {t(texts.regenerate)}
        </Button>
        <Button size="sm" icon={Share2} onClick={() => setPublishing(true)}>
          {t(texts.publishOrShare)}
        </Button>
        <ListOnMallButton
          label={t(texts.listOnMall)}
          assetType="image"
          coverUrl={imageUrl}
          title={t(texts.mallTitle)}
          metadata={{
            source: "image_task_panel",
            task_id: task.id,
            project_id: id,
            prompt,
            aspect_ratio,
            style,
          }}
        />
        <Button size="sm" variant="secondary" onClick={onMakeAnother}>
          {t(panelTexts.makeAnother)}
        </Button>
        <Button size="sm" variant="secondary" onClick={exitTask}>
          {t(panelTexts.done)}
        </Button>
      </div>
      <p className="text-muted text-xs">{t(texts.generated)}</p>
      <BottomSheet
        open={publishing}
        onOpenChange={setPublishing}
        title={t(texts.publishImage)}
        description={t(texts.publishHint)}
      >
        {picture}
        <MediaPublishPanel
          task={task}
          imageUrl={imageUrl}
          topic={prompt}
          words={words}
          onEditWords={setWords}
          inMoments={inMoments}
          onPublished={(place) => {
            // A post to any place closes the sheet, but only moments is remembered.
            if (place === "moments") setInMoments(true);
            setPublishing(false);
          }}
        />
      </BottomSheet>
    </>
  );
}
