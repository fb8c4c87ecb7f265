/*
 * Shows a bottom sheet with a grid of attachment kinds and reports the chosen one to its parent by
 * key. It picks no file itself. Kinds marked comingSoon never reach the parent: they swap the grid
 * for an announcement inside the same sheet, with a button back to the grid. The parent owns
 * whether the sheet is open, and the sheet owns only which announcement is showing.
 */
import {
  AudioLines,
  Camera,
  Contact,
  FileText,
  Gift,
  Image,
  MapPin,
  Mic,
  Palette,
  QrCode,
  Video,
} from "lucide-react";
import { useState } from "react";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Badge } from "@/ui/content/Badge";
import { StateMessage } from "@/ui/frame/StateMessage";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { TintedIcon } from "../TintedIcon";
import { texts } from "./texts";

// biome-ignore format: a table
const ATTACHMENT_KINDS = [
  { key: "camera", label: { en: "Camera", zh: "拍照" }, icon: Camera, colour: "#ef4444" },
  { key: "photo", label: { en: "Photo", zh: "相册" }, icon: Image, colour: "#8b5cf6" },
  { key: "video", label: { en: "Record Video", zh: "录视频" }, icon: Video, colour: "#06b6d4" },
  { key: "audio", label: { en: "Voice Memo", zh: "录音" }, icon: Mic, colour: "#ec4899" },
  { key: "document", label: { en: "File", zh: "文件" }, icon: FileText, colour: "#3b82f6" },
  { key: "location", label: { en: "Location", zh: "位置" }, icon: MapPin, colour: "#22c55e" },
  { key: "contact", label: { en: "Zumi Contact", zh: "名片" }, icon: Contact, colour: "#f59e0b" },
  { key: "redpacket", label: { en: "Quon Red Packet", zh: "Quon 红包" }, icon: Gift, colour: "#dc2626", comingSoon: true },
  { key: "voice_clone", label: { en: "Voice Clone", zh: "克隆语音" }, icon: AudioLines, colour: "#6366f1", comingSoon: true },
  { key: "creation", label: { en: "My Creation", zh: "创作品" }, icon: Palette, colour: "#14b8a6", comingSoon: true },
  { key: "qr", label: { en: "Zumi QR Code", zh: "二维码" }, icon: QrCode, colour: "#64748b", comingSoon: true },
];

/**
 * Derived from the table, so a new row needs no second edit here. Because the rows stand in one
 * array literal, TypeScript gives comingSoon to the rows without it as an optional undefined,
 * which lets choose read it on any kind.
 */
type AttachmentKind = (typeof ATTACHMENT_KINDS)[number];

interface AttachmentPickerSheetProps {
  open: boolean;
  onClose: () => void;
  /**
   * Gets the key, such as "photo", not the translated label. It runs before onClose.
   */
  onSelect: (key: string) => void;
}

export function AttachmentPickerSheet({ open, onClose, onSelect }: AttachmentPickerSheetProps) {
  const t = useText();
  // Null means the grid is shown; a kind means its announcement is shown instead.
  const [announced, setAnnounced] = useState<AttachmentKind | null>(null);

  // Also serves as onOpenChange, whose argument it ignores, so any change the sheet reports counts
  // as a closing. The announcement is reset first because this state outlives a closing while the
  // parent keeps the component mounted; otherwise the next opening would start on the old
  // announcement.
  function close() {
    setAnnounced(null);
    onClose();
  }

  // For "qr" it sets the announcement and returns, so the sheet stays open and the parent hears
  // nothing. For "photo" it calls onSelect("photo") and then closes.
  function choose(kind: AttachmentKind) {
    if (kind.comingSoon) return setAnnounced(kind);
    onSelect(kind.key);
    close();
  }

  return (
    <BottomSheet open={open} onOpenChange={close} title={t(texts.sheetTitle)}>
      {announced ? (
        <StateMessage
          icon={announced.icon}
          title={t(announced.label)}
          description={t(texts.comingSoon)}
          action={
            <Button variant="secondary" onClick={() => setAnnounced(null)}>
              {t(texts.back)}
            </Button>
          }
        />
      ) : (
        <div className="grid grid-cols-4 gap-1">
          {ATTACHMENT_KINDS.map((kind) => (
            <button
              key={kind.key}
              type="button"
              className="relative flex flex-col items-center gap-1.5 rounded-control py-2 text-xs transition-colors hover:bg-fill"
              onClick={() => choose(kind)}
            >
              <TintedIcon icon={kind.icon} colour={kind.colour} className="size-12" />
              {t(kind.label)}
              {kind.comingSoon && (
                <Badge className="absolute top-0 right-0 px-1.5 py-0 text-2xs">{t(texts.isNew)}</Badge>
              )}
            </button>
          ))}
        </div>
      )}
    </BottomSheet>
  );
}
