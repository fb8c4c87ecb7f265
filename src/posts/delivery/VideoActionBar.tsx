import { toast } from "sonner";
import { langCodeOf } from "@/core/language/text";
import { copyText } from "@/platform/clipboard";
import { downloadFromAddress } from "@/platform/download";
import { Button } from "@/ui/Button";
import { downloadAddress } from "./api";
import { texts } from "./texts";

const SHORT_NAME_LENGTH = 8;

export type VideoAction = "send" | "publish" | "save";

interface VideoActionBarProps {
  videoUrl: string;
  isCn: boolean;
  /** The recipient, as the user typed it. */
  target?: string | null;
  /** The video has no recipient to be sent to. */
  forSelf?: boolean;
  highlight?: VideoAction;
  intent?: string;
}

/** What can be done with a video that My AI has made. */
export function VideoActionBar({
  videoUrl,
  isCn,
  target,
  forSelf,
  highlight,
  intent = "video",
}: VideoActionBarProps) {
  const language = langCodeOf(isCn);
  const recipient = target ? [...target].slice(0, SHORT_NAME_LENGTH).join("") : texts.them[language];
  const look = (action: VideoAction) => (action === highlight ? "primary" : "outline");
  const comingSoon = () => toast(texts.comingSoon[language]);

  async function copyLink() {
    if (await copyText(videoUrl)) toast.success(texts.copied(recipient)[language]);
    else toast.error(texts.copyFailed[language]);
  }

  function save() {
    const fileName = `zumichat-${intent}-${Date.now()}.mp4`;
    downloadFromAddress(downloadAddress(videoUrl, fileName), fileName);
    toast.success(texts.downloadStarted[language]);
  }

  return (
    <div className="grid grid-cols-2 gap-2 *:last:odd:col-span-2">
      {!forSelf && (
        <Button size="sm" variant={look("send")} onClick={copyLink}>
          <span className="truncate">{texts.sendTo(recipient)[language]}</span>
        </Button>
      )}
      <Button size="sm" variant="outline" onClick={comingSoon}>
        {texts.sendToNumber[language]}
      </Button>
      <Button size="sm" variant={look("publish")} onClick={comingSoon}>
        {texts.publish[language]}
      </Button>
      <Button size="sm" variant={look("save")} onClick={save}>
        {texts.saveLocal[language]}
      </Button>
    </div>
  );
}
