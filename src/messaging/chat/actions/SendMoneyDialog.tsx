import { toast } from "sonner";
import { textForms } from "@/core/chat/conventions";
import type { MemberProfile } from "@/core/chat/people";
import { useLanguage } from "@/core/language/LanguageProvider";
import { useText } from "@/core/language/useText";
import { useKitTexts } from "@/ui/KitTextsContext";
import type { TransferMode } from "@/wallet/send/api";
import { TransferDialog } from "@/wallet/send/TransferDialog";
import type { HandleSend } from "../../send/useChatSend";
import { texts } from "./texts";

interface SendMoneyDialogProps {
  open: boolean;
  mode: TransferMode;
  peer: MemberProfile;
  handleSend: HandleSend;
  onClose: () => void;
}

/** The wallet moves the money; the chat then gets the text that is drawn as its card. */
export default function SendMoneyDialog({ open, mode, peer, handleSend, onClose }: SendMoneyDialogProps) {
  const t = useText();
  const { close } = useKitTexts();
  const { lang } = useLanguage();
  const marker = mode === "redpacket" ? textForms.redPacket : textForms.transfer;

  /** Nobody could type this text again, and a red packet cannot be opened without its card. */
  async function sendCard(card: string) {
    if (await handleSend(card)) return;
    toast.warning(t(texts.cardNotSent), {
      duration: Number.POSITIVE_INFINITY,
      cancel: { label: close, onClick: () => {} },
      action: { label: t(texts.sendAgain), onClick: () => sendCard(card) },
    });
  }

  return (
    <TransferDialog
      open={open}
      mode={mode}
      toZumiNumber={peer.zumi_number}
      toDisplayName={peer.display_name}
      isCn={lang === "zh"}
      onOpenChange={onClose}
      onSent={(transferId) => sendCard(marker(transferId))}
    />
  );
}
