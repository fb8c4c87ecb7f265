/*
 * Renders the box through which one image is picked for upload. The whole box is a label around a
 * visually hidden file input, so a click on it opens the file chooser, and the has-* classes style
 * the box by that input's state. It keeps no state of its own: the parent passes busy and receives
 * the picked file through onChoose.
 */
import { Upload } from "lucide-react";
import { useText } from "@/core/language/useText";
import { IconTile } from "@/ui/content/IconTile";
import { Spinner } from "@/ui/frame/Spinner";
import { textRule, documentTexts as texts } from "./texts";

export function UploadArea({ busy, onChoose }: { busy: boolean; onChoose: (file: File) => void }) {
  const t = useText(textRule);
  return (
    <label className="relative flex aspect-[8/5] flex-col items-center justify-center gap-1 rounded-card border-2 border-line-strong border-dashed bg-surface ring-accent/25 transition has-enabled:cursor-pointer has-focus-visible:border-accent has-disabled:opacity-60 has-focus-visible:ring-3 has-enabled:hover:border-accent">
      {busy ? <Spinner /> : <IconTile icon={Upload} size="lg" />}
      <span className="mt-3 font-medium">{t(busy ? texts.uploading : texts.upload)}</span>
      {!busy && <span className="text-subtle text-xs">{t(texts.limits)}</span>}
      <input
        type="file"
        accept="image/*"
        className="sr-only"
        disabled={busy}
        onChange={({ target }) => {
          // The file is taken before the input is cleared, because clearing empties its list. With
          // nothing picked, file is undefined and onChoose is not called.
          const file = target.files?.[0];
          // Lets the same file be chosen again after a failure.
          target.value = "";
          if (file) onChoose(file);
        }}
      />
    </label>
  );
}
