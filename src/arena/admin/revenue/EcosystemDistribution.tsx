import { useText } from "@/core/language/useText";
import { Card } from "@/ui/content/Card";
import { Section } from "@/ui/frame/Section";
import { grouped } from "../../season/figures";
import { ShareBar } from "./ShareBar";
import { ECOSYSTEM_DISTRIBUTION, texts, VIP_LEVEL_CAPS } from "./texts";

export function EcosystemDistribution({ pool }: { pool: number }) {
  const t = useText();
  return (
    <>
      <Section title={t(texts.ecosystem)} description={`🔒 Zumi Core Model V2.0 — ${t(texts.fixed)}`}>
        <p className="px-1 text-sm">{t(texts.entersPool(pool))}</p>
        <div className="grid gap-2 @xl:grid-cols-2">
          {ECOSYSTEM_DISTRIBUTION.map((row) => (
            <Card key={row.en} padding="sm">
              <ShareBar label={t(row)} percent={row.share} />
            </Card>
          ))}
        </div>
      </Section>
      <Section title={t(texts.vipCaps)}>
        <div className="grid grid-cols-4 gap-2">
          {Object.entries(VIP_LEVEL_CAPS).map(([level, cap]) => (
            <Card key={level} padding="sm" className="flex flex-col items-center px-1">
              <span className="mb-1 grid size-10 place-items-center rounded-full bg-accent-soft font-bold text-accent text-sm">
                {level}
              </span>
              <span className="text-muted text-xs">max</span>
              <span className="font-semibold text-sm tabular-nums">{grouped(cap)}</span>
            </Card>
          ))}
        </div>
      </Section>
    </>
  );
}
