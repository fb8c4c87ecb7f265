/*
 * Fits a chat member to the wallet's transfer dialog, taking number and name from the profile and
 * passing the chat's id along.
 */
import type { MemberProfile } from "@/core/chat/people";
import { useLanguage } from "@/core/language/LanguageProvider";
import type { TransferMode } from "@/wallet/send/api";
import { TransferDialog } from "@/wallet/send/TransferDialog";

interface SendMoneyDialogProps {
  open: boolean;
  mode: TransferMode;
  chatId: string;
  peer: MemberProfile;
  onClose: () => void;
}

export default function SendMoneyDialog({ open, mode, chatId, peer, onClose }: SendMoneyDialogProps) {
  // The dialog knows just two cases: any language but "zh" counts as not Chinese.
  const { lang } = useLanguage();
  return (
    <TransferDialog
      open={open}
      mode={mode}
      chatId={chatId}
      toZumiNumber={peer.zumi_number}
      toDisplayName={peer.display_name}
      isCn={lang === "zh"}
      onOpenChange={onClose}
    />
  );
}
