/*
 * Offers the kinds of call for one person and hands the picked one to the caller. It places no
 * call itself, and it is open for as long as it is mounted.
 */
import { Bot, Languages, type LucideIcon, Phone, Video } from "lucide-react";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { Dialog } from "@/ui/overlays/Dialog";
import { texts } from "./texts";

export interface CallType {
  mode: "audio" | "video";
  /** None is a normal call, "tongsheng" a translated one, and "fenshen" one that the user's clone takes. */
  variant?: "tongsheng" | "fenshen";
}

/**
 * The order here is the order of the rows: the normal call comes first for video and last for
 * voice. The key "voice" leads to the mode "audio".
 */
const OPTIONS: Record<"video" | "voice", (CallType & { label: Text; icon: LucideIcon })[]> = {
  video: [
    { mode: "video", label: texts.normalVideo, icon: Video },
    { mode: "video", variant: "tongsheng", label: texts.translateVideo, icon: Languages },
    { mode: "video", variant: "fenshen", label: texts.cloneVideo, icon: Bot },
  ],
  voice: [
    { mode: "audio", variant: "tongsheng", label: texts.translateCall, icon: Languages },
    { mode: "audio", variant: "fenshen", label: texts.cloneCall, icon: Bot },
    { mode: "audio", label: texts.normalCall, icon: Phone },
  ],
};

interface CallTypeChooserProps {
  callChooser: keyof typeof OPTIONS;
  targetName: string;
  onClose: () => void;
  onPick: (type: CallType) => void;
}

export function CallTypeChooser({ callChooser, targetName, onClose, onPick }: CallTypeChooserProps) {
  const t = useText();
  // Label and icon are split off, so picking the cloned video call passes on just { mode: "video",
  // variant: "fenshen" }. English labels serve as keys and must differ within a list. A pick does
  // not call onClose, so closing after it is up to onPick.
  return (
    <Dialog
      open
      size="sm"
      title={t(callChooser === "video" ? texts.chooseVideoCall : texts.chooseCall)}
      description={targetName}
      onOpenChange={onClose}
    >
      <ListGroup>
        {OPTIONS[callChooser].map(({ label, icon, ...type }) => (
          <ListRow key={label.en} chevron icon={icon} title={t(label)} onClick={() => onPick(type)} />
        ))}
      </ListGroup>
    </Dialog>
  );
}
