import { Gift } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { useDeed } from "@/core/deeds/useDeed";
import { langCodeOf } from "@/core/language/text";
import { Button } from "@/ui/actions/Button";
import { IconButton } from "@/ui/actions/IconButton";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { liveTip } from "./api";
import { TipAmounts } from "./TipAmounts";
import { texts, tipRefusals } from "./texts";

interface LiveTipButtonProps {
  roomId: string;
  hostName: string;
  isCn: boolean;
}

export function LiveTipButton({ roomId, hostName, isCn }: LiveTipButtonProps) {
  const lang = langCodeOf(isCn);
  const [open, setOpen] = useState(false);
  const [chosen, setChosen] = useState<number | null>(null);

  const tip = useDeed(liveTip(roomId), {
    refusals: tipRefusals,
    onDone(_receipt, amount) {
      toast.success(texts.tipped(amount, hostName)[lang]);
      setOpen(false);
    },
    onRefused({ reason, code, remedy }) {
      if (code === "insufficient_quon") toast.error(texts.insufficient[lang], { action: remedy });
      else toast.error((code === "RATE_LIMITED" ? texts.tryAgain : texts.refused(reason))[lang]);
    },
  });

  return (
    <>
      <IconButton
        label={texts.tipHost[lang]}
        icon={Gift}
        size="lg"
        variant="primary"
        className="bg-linear-to-br from-rose-500 to-pink-600"
        onClick={() => setOpen(true)}
      />
      <BottomSheet
        open={open}
        onOpenChange={setOpen}
        dismissible={!tip.isPending}
        title={
          <span className="flex items-center gap-2">
            <Gift aria-hidden className="size-5 text-accent" />
            {texts.title[lang]}
          </span>
        }
        description={texts.split[lang]}
        footer={
          <Button variant="secondary" disabled={tip.isPending} onClick={() => setOpen(false)}>
            {texts.cancel[lang]}
          </Button>
        }
      >
        <TipAmounts
          balanceLabel={texts.balance[lang]}
          sending={tip.isPending ? chosen : null}
          unanswered={tip.outcomeUnknown ? chosen : null}
          onChoose={(amount) => {
            setChosen(amount);
            tip.mutate(amount);
          }}
        />
      </BottomSheet>
    </>
  );
}
