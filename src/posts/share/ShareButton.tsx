/*
 * Shows a small icon button and keeps the open state of the sheet it belongs to. The sheet stays
 * rendered while closed and counts a share when it opens, so the button itself reports nothing.
 */
import { Share2 } from "lucide-react";
import { useState } from "react";
import { useText } from "@/core/language/useText";
import { IconButton } from "@/ui/actions/IconButton";
import { textRule, texts } from "../feed/texts";
import { ShareSheet } from "./ShareSheet";
import type { SharePayload } from "./sharePayload";

export function ShareButton({ payload, className }: { payload: SharePayload; className?: string }) {
  const t = useText(textRule);
  const [open, setOpen] = useState(false);
  return (
    <>
      <IconButton
        label={t(texts.share)}
        icon={Share2}
        size="sm"
        className={className}
        onClick={() => setOpen(true)}
      />
      <ShareSheet open={open} onOpenChange={setOpen} payload={payload} />
    </>
  );
}
