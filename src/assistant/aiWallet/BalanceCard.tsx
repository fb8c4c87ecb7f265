/*
 * Shows the balance of the AI wallet with that of the main wallet below it. The AI wallet comes in
 * as a prop, while the main one is read here through its own hook, so each can be loading on its
 * own.
 */
import { Sparkles } from "lucide-react";
import { formatQuon } from "@/core/format/quon";
import { useText } from "@/core/language/useText";
import { Badge } from "@/ui/content/Badge";
import { Card, CardTitle } from "@/ui/content/Card";
import { IconTile } from "@/ui/content/IconTile";
import { QuonFigure } from "@/wallet/balance/QuonFigure";
import { useUserWallet } from "@/wallet/balance/useUserWallet";
import { AI_TOPUP_TEXTS } from "@/wallet/topup/texts";
import type { MyAIReadiness } from "../readiness/useMyAIReadiness";
import { textRule, texts } from "./texts";

export function BalanceCard({ wallet, className }: { wallet: MyAIReadiness["wallet"]; className?: string }) {
  const t = useText(textRule);
  const main = useUserWallet();
  // Loading counts as having a figure, so a wallet is not called inactive before the answer is in.
  // A killed wallet reads as stopped and a missing one as not activated, while a paused one keeps
  // its figure and gains a badge.
  const hasFigure = wallet.isLoading || (wallet.exists && !wallet.isKilled);

  // The main balance is a dash while it loads or after an error, so an unknown amount does not
  // read as zero.
  return (
    <Card variant="accent" padding="lg" className={className}>
      <div className="mb-3 flex items-center gap-2.5">
        <IconTile icon={Sparkles} tone="brand" size="sm" />
        <CardTitle>{t(texts.balance)}</CardTitle>
        {wallet.isPaused && <Badge variant="warning">{t(texts.paused)}</Badge>}
      </div>
      {hasFigure ? (
        <QuonFigure figure={formatQuon(wallet.balance)} source={wallet} className="text-display" />
      ) : (
        <p className="text-display text-muted">{t(wallet.isKilled ? texts.stopped : texts.notActivated)}</p>
      )}
      {wallet.balance > 0 && <p className="mt-1 text-sm">{t(AI_TOPUP_TEXTS.wayBack)}</p>}
      <p className="mt-2 text-muted text-sm tabular-nums">
        {t(texts.mainWallet)}: {main.isLoading || main.error ? "—" : formatQuon(main.quonBalance)} Quon
      </p>
    </Card>
  );
}
