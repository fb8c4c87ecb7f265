import { clsx } from "clsx";
import { Camera, X } from "lucide-react";
import { Dialog } from "radix-ui";
import { useEffect, useEffectEvent, useState } from "react";
import { toast } from "sonner";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { scanQrCode } from "@/platform/scanQrCode";
import { IconButton } from "@/ui/actions/IconButton";
import { useNavigate } from "@/ui/frame/useNavigate";
import { confirm } from "@/ui/overlays/confirm";
import { useCloseOnBack } from "@/ui/overlays/useCloseOnBack";
import { readScannedText } from "./readScannedText";
import { texts } from "./texts";

const CORNERS = [
  "top-0 left-0 rounded-tl-sheet border-t-4 border-l-4",
  "top-0 right-0 rounded-tr-sheet border-t-4 border-r-4",
  "bottom-0 left-0 rounded-bl-sheet border-b-4 border-l-4",
  "right-0 bottom-0 rounded-br-sheet border-r-4 border-b-4",
];

export default function QrScanner({ onClose, embedded }: { onClose: () => void; embedded?: boolean }) {
  const t = useText();
  const navigate = useNavigate();
  const [video, setVideo] = useState<HTMLVideoElement | null>(null);
  const [failure, setFailure] = useState<Text | null>(null);

  const follow = useEffectEvent(async (text: string) => {
    const scanned = readScannedText(text);
    onClose();
    if (scanned.kind === "friend") navigate(`/home/add-friend?u=${encodeURIComponent(scanned.user)}`);
    else if (scanned.kind === "unknown") toast.error(t(texts.unrecognized));
    else if (
      await confirm({ title: t(texts.openLink), description: scanned.url, confirmLabel: t(texts.open) })
    ) {
      window.open(scanned.url, "_blank", "noopener,noreferrer");
    }
  });

  useEffect(() => {
    if (!video) return;
    const closed = new AbortController();
    scanQrCode(video, closed.signal).then(
      (text) => {
        if (text !== null) void follow(text);
      },
      (error) => {
        if (closed.signal.aborted) return;
        console.warn("[app/shell] the scanner's camera did not start:", error);
        const isRefused = error instanceof DOMException && error.name === "NotAllowedError";
        setFailure(isRefused ? texts.cameraRefused : texts.noCamera);
      },
    );
    return () => closed.abort();
  }, [video]);
  useCloseOnBack(!embedded, onClose);

  return (
    <Dialog.Root open modal={!embedded} onOpenChange={onClose}>
      <Dialog.Content
        onInteractOutside={(event) => event.preventDefault()}
        className={clsx(
          "dark inset-0 flex animate-fade-in flex-col overflow-hidden bg-black outline-none",
          embedded ? "absolute z-nav" : "fixed z-modal",
        )}
      >
        <video ref={setVideo} muted playsInline className="absolute inset-0 size-full object-cover" />
        <div className="relative z-sticky grid grid-cols-[2.75rem_1fr_2.75rem] items-center px-3 pt-safe-2">
          <IconButton label={t(texts.close)} icon={X} variant="secondary" onClick={onClose} />
          <Dialog.Title className="text-center text-title">{t(texts.title)}</Dialog.Title>
        </div>
        <div className="flex min-h-0 flex-1 items-center justify-center">
          {/* The frame's shadow dims the picture around it. */}
          <div className="relative flex size-64 items-center justify-center rounded-sheet shadow-[0_0_0_100vmax_var(--scrim)]">
            {CORNERS.map((corner) => (
              <span key={corner} className={clsx("absolute size-12 border-accent", corner)} />
            ))}
            {failure ? (
              <Camera aria-hidden className="size-12 stroke-[1.25] text-subtle" />
            ) : (
              <span className="h-0.5 w-52 animate-pulse bg-linear-to-r from-transparent via-accent to-transparent" />
            )}
          </div>
        </div>
        <Dialog.Description
          aria-live="polite"
          className={clsx("relative px-8 pb-safe-16 text-center text-sm", failure && "text-danger")}
        >
          {t(failure ?? texts.hint)}
        </Dialog.Description>
      </Dialog.Content>
    </Dialog.Root>
  );
}
