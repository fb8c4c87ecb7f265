/*
 * Draws a slot for one file: a button that opens the chooser while there is no name, and otherwise
 * the name with a button to replace it. The slot keeps no file itself, so its owner takes the file
 * from onChoose and passes the name back.
 */
import { Paperclip, Upload } from "lucide-react";
import { Button } from "@/ui/actions/Button";
import { useFileChooser } from "@/ui/forms/useFileChooser";
import { useConsoleText } from "../useConsoleText";

const CHOOSE = { en: "Choose file", zh: "选择文件" };
const REPLACE = { en: "Replace", zh: "重新上传" };

interface FileSlotProps {
  accept: string;
  /** The name of the file that it holds. */
  fileName?: string;
  busy?: boolean;
  onChoose(file: File): void;
  /**
   * Called by "Replace", which opens no chooser: once the owner drops fileName, the slot offers to
   * choose again.
   */
  onClear(): void;
}

export function FileSlot({ accept, fileName, busy, onChoose, onClear }: FileSlotProps) {
  const t = useConsoleText();
  const chooser = useFileChooser({ accept }, onChoose);
  if (fileName === undefined) {
    return (
      <>
        {chooser.input}
        <Button variant="secondary" block icon={Upload} loading={busy} onClick={chooser.choose}>
          {t(CHOOSE)}
        </Button>
      </>
    );
  }
  return (
    <div className="flex min-h-11 items-center gap-2 rounded-control bg-fill pr-1 pl-3 text-sm">
      <Paperclip aria-hidden className="size-4 shrink-0 text-muted" />
      <span className="min-w-0 flex-1 truncate">{fileName}</span>
      <Button variant="ghost" size="sm" onClick={onClear}>
        {t(REPLACE)}
      </Button>
    </div>
  );
}
