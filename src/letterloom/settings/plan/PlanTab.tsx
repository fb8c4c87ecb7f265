import { useQuery } from "@tanstack/react-query";
import { useText } from "@/core/language/useText";
import { Card } from "@/ui/content/Card";
import { QueryView } from "@/ui/frame/QueryView";
import { plansQuery } from "./api";
import { PlanCard } from "./PlanCard";
import { texts } from "./texts";
import { tierBadge } from "./tiers";

export function PlanTab({ tier }: { tier: string }) {
  const t = useText();
  const plans = useQuery(plansQuery);
  return (
    <>
      <Card variant="accent">
        <p className="text-muted text-sm">{t(texts.current)}</p>
        <p className="text-headline">{tierBadge(tier)}</p>
      </Card>
      <QueryView query={plans}>
        {(rows) => (
          <div className="grid gap-4 sm:grid-cols-2">
            {rows.map((plan) => (
              <PlanCard key={plan.id} plan={plan} userTier={tier} />
            ))}
          </div>
        )}
      </QueryView>
      <Card variant="inset" className="text-center text-muted text-sm">
        {t(texts.historySoon)}
      </Card>
    </>
  );
}
