import { useQuery } from "@tanstack/react-query";
import { ListRow } from "@/ui/content/ListRow";
import { QueryView } from "@/ui/frame/QueryView";
import { Section } from "@/ui/frame/Section";
import { settingsQuery } from "../panelKit/data/api";
import { useConsoleText } from "../panelKit/useConsoleText";
import { AdRuleRow } from "./AdRuleRow";
import { FoldingGroup } from "./FoldingGroup";
import { adTexts } from "./texts";

const AD_RULE_GROUPS = [
  { key: "base", keys: ["ads.click.base_points", "ads.click.dwell_seconds", "ads.daily.max_per_user"] },
  { key: "multiplier", keys: ["ads.multiplier.day300", "ads.multiplier.day600", "ads.multiplier.day900"] },
  { key: "referral", keys: ["referral.tier1.points", "referral.tier2.points"] },
  { key: "points", keys: ["points.exchange_ratio", "points.min_redemption", "points.decay_months"] },
] as const;

export default function AdRulesPanel() {
  const t = useConsoleText();
  const settings = useQuery(settingsQuery());
  return (
    <Section title={t(adTexts.title)} description={t(adTexts.note)}>
      <p className="text-muted text-sm">{t(adTexts.onlyReferral)}</p>
      <QueryView query={settings}>
        {(rows) =>
          AD_RULE_GROUPS.map((group) => {
            const rules = group.keys.flatMap((key) => rows.filter((row) => row.key === key));
            return (
              <FoldingGroup
                key={group.key}
                title={t(adTexts[group.key])}
                count={rules.length}
                startsOpen={group.key === "base"}
              >
                {rules.map((rule) => (
                  <AdRuleRow key={rule.key} rule={rule} />
                ))}
                {rules.length === 0 && <ListRow title={t(adTexts.none)} />}
              </FoldingGroup>
            );
          })
        }
      </QueryView>
    </Section>
  );
}
