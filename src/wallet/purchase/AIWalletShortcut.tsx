import { Sparkles } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { useText } from "@/core/language/useText";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { useNavigate } from "@/ui/frame/useNavigate";
import { useAIExecutionWallet } from "../balance/useAIExecutionWallet";
import { AIWalletTopUpDialog } from "../topup/AIWalletTopUpDialog";
import { texts } from "./texts";

export function AIWalletShortcut({ mainIsEmpty }: { mainIsEmpty: boolean }) {
  const t = useText();
  const navigate = useNavigate();
  const { exists, isKilled, isLoading } = useAIExecutionWallet();
  const [open, setOpen] = useState(false);

  function start() {
    if (!exists || isKilled) navigate("/home/wallet/myai");
    else if (mainIsEmpty) toast.error(t(texts.emptyWallet));
    else setOpen(true);
  }

  return (
    <ListGroup>
      <ListRow chevron icon={Sparkles} title={t(texts.toAIWallet)} disabled={isLoading} onClick={start} />
      <AIWalletTopUpDialog open={open} onOpenChange={setOpen} />
    </ListGroup>
  );
}
