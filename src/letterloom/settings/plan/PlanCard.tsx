import { clsx } from "clsx";
import { toast } from "sonner";
import * as z from "zod/mini";
import type { Row } from "@/core/backend/client";
import { formatQuon } from "@/core/format/quon";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Badge } from "@/ui/content/Badge";
import { Card, CardTitle } from "@/ui/content/Card";
import { Detail, DetailList } from "@/ui/content/DetailList";
import { FeatureList } from "../../FeatureList";
import { texts } from "./texts";
import { isUpgrade, PLAN_TIER_BADGES } from "./tiers";

const FEATURES_SHOWN = 4;
const FOREVER_YEARS = 100;

const translatedSchema = z.catch(z.partial(z.object({ cn: z.string(), en: z.string() })), {});

const perMonth = (quota: number) => (quota === 0 ? "—" : `${quota.toLocaleString()}/mo`);

export function PlanCard({ plan, userTier }: { plan: Row<"email_plans">; userTier: string }) {
  const t = useText();
  const name = t({ en: plan.name_en, zh: plan.name_cn });
  const isOwn = plan.tier === userTier;

  function lineOf(feature: unknown) {
    if (typeof feature === "string") return feature;
    const { cn = "", en = "" } = translatedSchema.parse(feature);
    return t({ en, zh: cn }) || JSON.stringify(feature);
  }

  return (
    <Card className={clsx("flex flex-col gap-3", isOwn && "border-accent")}>
      <div>
        <div className="flex items-center justify-between gap-2">
          <CardTitle>
            {PLAN_TIER_BADGES[plan.tier]?.emoji} {name}
          </CardTitle>
          {isOwn && <Badge variant="accent">{t(texts.yours)}</Badge>}
        </div>
        <p className="text-title tabular-nums">
          {t(
            plan.monthly_price_quon === 0
              ? texts.free
              : texts.price(formatQuon(plan.monthly_price_quon, "price")),
          )}
        </p>
      </div>
      <DetailList>
        <Detail label={t(texts.emailQuota)}>{perMonth(plan.monthly_email_quota)}</Detail>
        <Detail label={t(texts.aiCalls)}>{perMonth(plan.monthly_ai_calls_quota)}</Detail>
        <Detail label={t(texts.archive)}>
          {t(plan.archive_years >= FOREVER_YEARS ? texts.forever : texts.years(plan.archive_years))}
        </Detail>
      </DetailList>
      {Array.isArray(plan.features) && (
        <FeatureList lines={plan.features.slice(0, FEATURES_SHOWN).map(lineOf)} />
      )}
      {isUpgrade(userTier, plan.tier) && (
        <Button variant="soft" className="mt-auto" onClick={() => toast(t(texts.upgradeSoon(name)))}>
          {t(texts.upgrade(name))}
        </Button>
      )}
    </Card>
  );
}
