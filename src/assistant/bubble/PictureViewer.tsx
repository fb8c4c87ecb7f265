import { ExternalLink, X } from "lucide-react";
import { Dialog } from "radix-ui";
import { useText } from "@/core/language/useText";
import { buttonVariants } from "@/ui/actions/buttonStyle";
import { IconButton } from "@/ui/actions/IconButton";
import { useKitTexts } from "@/ui/KitTextsContext";
import { useCloseOnBack } from "@/ui/overlays/useCloseOnBack";
import { texts } from "./texts";

interface PictureViewerProps {
  address: string;
  onClose: () => void;
}

/** One picture on the whole screen. A press beside its buttons closes it. */
export default function PictureViewer({ address, onClose }: PictureViewerProps) {
  const t = useText();
  const { close } = useKitTexts();
  useCloseOnBack(true, onClose);
  return (
    <Dialog.Root open onOpenChange={onClose}>
      <Dialog.Portal>
        <Dialog.Content
          aria-describedby={undefined}
          onClick={onClose}
          className="dark fixed inset-0 z-modal flex animate-fade-in cursor-zoom-out flex-col bg-black pt-safe pb-safe outline-none"
        >
          <Dialog.Title className="sr-only">{t(texts.picture)}</Dialog.Title>
          <div className="flex shrink-0 justify-end gap-1 p-1.5">
            <a
              href={address}
              target="_blank"
              rel="noreferrer"
              aria-label={t(texts.openOriginal)}
              title={t(texts.openOriginal)}
              onClick={(event) => event.stopPropagation()}
              className={`${buttonVariants.ghost} flex size-11 items-center justify-center rounded-full`}
            >
              <ExternalLink aria-hidden className="size-5" />
            </a>
            <IconButton label={close} icon={X} onClick={onClose} />
          </div>
          <img src={address} alt={t(texts.picture)} className="min-h-0 w-full flex-1 object-contain" />
        </Dialog.Content>
      </Dialog.Portal>
    </Dialog.Root>
  );
}
