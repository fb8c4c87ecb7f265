import { textForms } from "@/core/chat/conventions";
import type { MemberProfile } from "@/core/chat/people";
import { useLanguage } from "@/core/language/LanguageProvider";
import type { TransferMode } from "@/wallet/send/api";
import { TransferDialog } from "@/wallet/send/TransferDialog";
import type { HandleSend } from "../../send/useChatSend";

interface SendMoneyDialogProps {
  open: boolean;
  mode: TransferMode;
  peer: MemberProfile;
  handleSend: HandleSend;
  onClose: () => void;
}

/** The wallet moves the money; the chat then gets the text that is drawn as its card. */
export default function SendMoneyDialog({ open, mode, peer, handleSend, onClose }: SendMoneyDialogProps) {
  const { lang } = useLanguage();
  const marker = mode === "redpacket" ? textForms.redPacket : textForms.transfer;
  return (
    <TransferDialog
      open={open}
      mode={mode}
      toZumiNumber={peer.zumi_number}
      toDisplayName={peer.display_name}
      isCn={lang === "zh"}
      onOpenChange={onClose}
      onSent={(transferId) => handleSend(marker(transferId))}
    />
  );
}
