import { Sparkles } from "lucide-react";
import { useId, useState } from "react";
import { formatQuon } from "@/core/format/quon";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Badge } from "@/ui/content/Badge";
import { Card, CardTitle } from "@/ui/content/Card";
import { IconTile } from "@/ui/content/IconTile";
import { QuonFigure } from "../balance/QuonFigure";
import { useAIExecutionWallet } from "../balance/useAIExecutionWallet";
import { AIWalletTopUpDialog } from "../topup/AIWalletTopUpDialog";
import { textRule, texts } from "./texts";

const PILLS = {
  killed: { label: texts.killed, tone: "danger", hidesBalance: true },
  paused: { label: texts.paused, tone: "warning", hidesBalance: false },
  missing: { label: texts.notEnabled, tone: "secondary", hidesBalance: true },
} as const;

function pillOf(wallet: ReturnType<typeof useAIExecutionWallet>) {
  if (wallet.isLoading || wallet.error) return null;
  if (!wallet.exists) return PILLS.missing;
  if (wallet.isKilled) return PILLS.killed;
  return wallet.isPaused ? PILLS.paused : null;
}

export function AIWalletCard({ className }: { className?: string }) {
  const t = useText(textRule);
  const titleId = useId();
  const wallet = useAIExecutionWallet();
  const [topUpOpen, setTopUpOpen] = useState(false);
  const pill = pillOf(wallet);

  return (
    <section aria-labelledby={titleId} className={className}>
      <Card variant="accent" className="flex h-full flex-col gap-2 p-5 @4xl:p-6">
        <div className="flex items-center gap-2.5">
          <IconTile icon={Sparkles} size="sm" />
          <CardTitle id={titleId}>{t(texts.aiSection)}</CardTitle>
          {pill && <Badge variant={pill.tone}>{t(pill.label)}</Badge>}
        </div>
        {pill?.hidesBalance ? (
          <p className="text-headline text-muted">{t(pill.label)}</p>
        ) : (
          <QuonFigure figure={formatQuon(wallet.balance)} source={wallet} className="text-headline" />
        )}
        <p className="mb-2 text-muted text-sm">{t(texts.aiHint)}</p>
        <div className="mt-auto grid grid-cols-3 gap-2 *:px-1 *:text-sm">
          <Button variant="soft" disabled={wallet.isKilled} onClick={() => setTopUpOpen(true)}>
            {t(texts.topupAI)}
          </Button>
          <ButtonLink variant="secondary" to="/home/wallet/myai">
            {t(texts.aiManage)}
          </ButtonLink>
          <ButtonLink variant="secondary" to="/home/wallet/ai/history">
            {t(texts.viewHistory)}
          </ButtonLink>
        </div>
      </Card>
      <AIWalletTopUpDialog open={topUpOpen} onOpenChange={setTopUpOpen} />
    </section>
  );
}
