import { Gift } from "lucide-react";
import { useState } from "react";
import { langCodeOf } from "@/core/language/text";
import { Button } from "@/ui/actions/Button";
import { IconButton } from "@/ui/actions/IconButton";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { useShares } from "@/wallet/shares/useShares";
import { TipAmounts } from "./TipAmounts";
import { texts } from "./texts";
import { useTip } from "./useTip";

interface LiveTipButtonProps {
  roomId: string;
  hostName: string;
  isCn: boolean;
}

export function LiveTipButton({ roomId, hostName, isCn }: LiveTipButtonProps) {
  const lang = langCodeOf(isCn);
  const [open, setOpen] = useState(false);
  const [chosen, setChosen] = useState<number | null>(null);

  const shares = useShares("livestream_tip");
  const tip = useTip(lang);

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
        description={texts.split(shares?.seller ?? "…", shares?.rest ?? "…")[lang]}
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
            tip.mutate({ roomId, hostName, amount }, { onSuccess: () => setOpen(false) });
          }}
        />
      </BottomSheet>
    </>
  );
}
