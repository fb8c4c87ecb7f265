import { lazy, useEffect } from "react";
import { useText } from "@/core/language/useText";
import { OnDemand } from "@/core/shell/OnDemand";
import { LoadingState } from "@/ui/frame/LoadingState";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { incrementPostShare } from "./api";
import type { SharePayload } from "./sharePayload";
import { textRule, texts } from "./texts";

// It brings the QR encoder, which a feed does not need.
const WaysToShare = lazy(() => import("./WaysToShare"));

interface ShareSheetProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
  payload: SharePayload;
}

/** Every way out of it carries the sharer's number. Opening it counts as a share. */
export function ShareSheet({ open, onOpenChange, payload }: ShareSheetProps) {
  const t = useText(textRule);
  const { postId } = payload;
  useEffect(() => {
    if (open && postId) void incrementPostShare(postId);
  }, [open, postId]);

  return (
    <BottomSheet open={open} onOpenChange={onOpenChange} title={t(texts.title)}>
      <OnDemand fallback={<LoadingState className="h-96" />} onFail={() => onOpenChange(false)}>
        <WaysToShare payload={payload} onShared={() => onOpenChange(false)} />
      </OnDemand>
    </BottomSheet>
  );
}
