import { BadgeCheck, ChartPie, type LucideIcon, Scale, ShieldCheck } from "lucide-react";
import type { ReactNode } from "react";
import { useText } from "@/core/language/useText";
import { Card, CardContent, CardHeader, CardTitle } from "@/ui/content/Card";
import { IconTile } from "@/ui/content/IconTile";
import { Page } from "@/ui/frame/Page";
import { useShares } from "@/wallet/shares/useShares";
import { texts } from "./texts";

export default function MallAboutPage() {
  const t = useText();
  const digital = useShares("mall_digital");
  const physical = useShares("mall_physical");
  return (
    <Page title={t(texts.title)} backFallback="/home/mall" bodyClassName="gap-3">
      <Topic icon={Scale} title={t(texts.neutrality)}>
        <p>{t(texts.neutralityBody)}</p>
      </Topic>
      <Topic icon={ChartPie} title={t(texts.split)}>
        <p>
          <strong className="font-semibold text-fg">{t(texts.digital)}</strong>：
          {t(texts.digitalShares(digital?.seller ?? "…", digital?.rest ?? "…"))}
        </p>
        <p>
          <strong className="font-semibold text-fg">{t(texts.physical)}</strong>：
          {t(texts.physicalShares(physical?.seller ?? "…", physical?.rest ?? "…"))}
        </p>
        <p className="text-subtle text-xs">{t(texts.splitOnIos)}</p>
      </Topic>
      <Topic icon={BadgeCheck} title={t(texts.origin)}>
        {texts.originTiers.map((tier) => (
          <p key={tier.en} className="flex gap-2">
            <span aria-hidden>{tier.mark}</span>
            {t(tier)}
          </p>
        ))}
      </Topic>
      <Topic icon={ShieldCheck} title={t(texts.firewalls)}>
        <ol className="list-decimal space-y-2 pl-5 marker:font-semibold marker:text-accent">
          {texts.firewallRules.map((rule) => (
            <li key={rule.en}>{t(rule)}</li>
          ))}
        </ol>
      </Topic>
      <p className="px-4 pt-2 text-center text-subtle text-xs">{t(texts.footer)}</p>
    </Page>
  );
}

function Topic({ icon, title, children }: { icon: LucideIcon; title: string; children: ReactNode }) {
  return (
    <Card>
      <CardHeader className="mb-3 flex-row items-center gap-3">
        <IconTile icon={icon} size="sm" />
        <CardTitle>{title}</CardTitle>
      </CardHeader>
      <CardContent className="gap-2 text-muted text-sm leading-relaxed">{children}</CardContent>
    </Card>
  );
}
