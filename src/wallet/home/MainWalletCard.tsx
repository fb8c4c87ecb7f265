import { ArrowLeftRight, Plus, ReceiptText, Wallet } from "lucide-react";
import { useId, useState } from "react";
import { formatQuon } from "@/core/format/quon";
import { formatUsd } from "@/core/format/usd";
import { useLanguage } from "@/core/language/LanguageProvider";
import { readsChinese } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Card } from "@/ui/content/Card";
import { QuonFigure } from "../balance/QuonFigure";
import { useUserWallet } from "../balance/useUserWallet";
import { TransferDialog } from "../send/TransferDialog";
import { textRule, texts } from "./texts";

const action = {
  variant: "secondary",
  className:
    "flex-col gap-1.5 bg-black/20 px-2 py-3 text-sm text-white outline-white hover:bg-black/30 @4xl:flex-row @4xl:gap-2",
} as const;

export function MainWalletCard() {
  const t = useText(textRule);
  const { lang } = useLanguage();
  const titleId = useId();
  const wallet = useUserWallet();
  const [transferOpen, setTransferOpen] = useState(false);
  const held = Number(wallet.wallet?.frozen_quon ?? 0);
  const usd = wallet.usdBalance - Number(wallet.wallet?.frozen_usd ?? 0);

  return (
    <Card
      role="region"
      aria-labelledby={titleId}
      variant="brand"
      padding="none"
      className="relative isolate flex flex-col gap-2 p-5 @4xl:p-6"
    >
      <div
        aria-hidden
        className="absolute -top-24 -right-16 -z-1 size-56 rounded-full border-32 border-white/8 forced-colors:hidden"
      />
      <h2 id={titleId} className="flex items-center gap-2 font-medium text-sm">
        <Wallet aria-hidden className="size-4" />
        {t(texts.main)}
      </h2>
      <QuonFigure
        figure={formatQuon(wallet.quonBalance)}
        source={wallet}
        className="text-display @4xl:text-5xl"
      />
      {usd >= 0.01 && <p className="text-sm">{t(texts.usd(formatUsd(usd, "balance")))}</p>}
      <p className="mb-3 text-sm">{held > 0 && t(texts.held(formatQuon(held, "total")))}</p>
      <div className="mt-auto grid grid-cols-3 gap-2">
        <ButtonLink {...action} icon={Plus} to="/home/wallet/quon-recharge">
          {t(texts.topUp)}
        </ButtonLink>
        <Button {...action} icon={ArrowLeftRight} onClick={() => setTransferOpen(true)}>
          {t(texts.transfer)}
        </Button>
        <ButtonLink {...action} icon={ReceiptText} to="/home/wallet/main/history">
          {t(texts.viewHistory)}
        </ButtonLink>
      </div>
      <TransferDialog
        open={transferOpen}
        onOpenChange={setTransferOpen}
        mode="transfer"
        toZumiNumber={null}
        requireRecipientInput
        isCn={readsChinese(textRule, lang)}
      />
    </Card>
  );
}
