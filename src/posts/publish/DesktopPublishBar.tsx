import { Sparkles, Upload } from "lucide-react";
import { useState } from "react";
import { useText } from "@/core/language/useText";
import { CardButton } from "@/ui/Card";
import { Dialog } from "@/ui/Dialog";
import { IconTile } from "@/ui/IconTile";
import { Spinner } from "@/ui/Spinner";
import { useFileChooser } from "@/ui/useFileChooser";
import { QUICK_PUBLISH_TYPES, type QuickPublishType } from "./quickPublishTypes";
import { texts } from "./texts";
import { useQuickPublish } from "./useQuickPublish";

const TILES = ["moments", "video", "live", "blog", "product", "news"].flatMap((key) =>
  QUICK_PUBLISH_TYPES.filter((type) => type.key === key),
);

/** Lets the chooser close before the system's file picker takes the focus. */
const PICKER_DELAY_MS = 50;

export default function DesktopPublishBar() {
  const t = useText("zhAndTw");
  const { upload, create } = useQuickPublish("zhAndTw", "[DesktopPublishBar]");
  // The type outlasts its chooser, until a file has been picked for it.
  const [type, setType] = useState<QuickPublishType | null>(null);
  const [choosing, setChoosing] = useState(false);
  const picker = useFileChooser({}, (file) => type && upload.mutate({ type, file }));

  function choose(tile: QuickPublishType) {
    setType(tile);
    setChoosing(true);
  }

  function openPicker() {
    setChoosing(false);
    setTimeout(picker.choose, PICKER_DELAY_MS);
  }

  return (
    <section aria-label={t(texts.publish)} className="grid grid-cols-6 gap-1 px-2 pt-2">
      {TILES.map((tile) => (
        <button
          key={tile.key}
          type="button"
          title={t(tile.label)}
          onClick={() => choose(tile)}
          className="flex flex-col @3xl:flex-row items-center justify-center gap-x-2 gap-y-1 rounded-control p-1.5 font-medium text-muted text-sm transition hover:bg-fill hover:text-fg active:scale-95"
        >
          <span
            aria-hidden
            className="flex size-9 items-center justify-center rounded-control border text-lg"
            style={{ backgroundColor: `${tile.color}1f`, borderColor: `${tile.color}55` }}
          >
            {upload.isPending && upload.variables.type === tile ? <Spinner size="sm" /> : tile.emoji}
          </span>
          {t(tile.label)}
        </button>
      ))}
      {picker.input}
      {type && (
        <Dialog
          size="sm"
          open={choosing}
          onOpenChange={setChoosing}
          dismissible={!create.isPending}
          title={`${type.emoji} ${t(type.label)}`}
        >
          <div className="grid grid-cols-2 gap-3 font-semibold *:flex *:flex-col *:items-center *:gap-3">
            <CardButton variant="inset" padding="lg" disabled={create.isPending} onClick={openPicker}>
              <IconTile icon={Upload} tone="info" />
              {t(texts.upload)}
            </CardButton>
            <CardButton
              variant="inset"
              padding="lg"
              disabled={create.isPending}
              onClick={() => create.mutate(type)}
            >
              <IconTile icon={Sparkles} tone="brand" />
              {t(texts.create)}
            </CardButton>
          </div>
        </Dialog>
      )}
    </section>
  );
}
