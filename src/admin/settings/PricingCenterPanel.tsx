import { useQuery } from "@tanstack/react-query";
import { Gift, Hash, type LucideIcon, Radio, ShieldCheck, Tag, Video } from "lucide-react";
import type { Text } from "@/core/language/text";
import { Badge } from "@/ui/content/Badge";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { EmptyState } from "@/ui/frame/EmptyState";
import { QueryView } from "@/ui/frame/QueryView";
import { Section } from "@/ui/frame/Section";
import { type Setting, settingsQuery } from "../panelKit/data/api";
import { describeSetting, valueWithUnit } from "../panelKit/data/settingValues";
import { CardGrid, Mono } from "../panelKit/display/layout";
import { useConsoleText } from "../panelKit/useConsoleText";
import { pricingTexts } from "./texts";

const PRICING_KEY_GROUPS = [
  { key: "meeting", icon: Video, prefixes: ["price.meeting", "price.call", "meeting."] },
  { key: "numbers", icon: Hash, prefixes: ["price.number", "auction.", "marketplace."] },
  { key: "kyc", icon: ShieldCheck, prefixes: ["price.kyc", "kyc.fee"] },
  { key: "live", icon: Radio, prefixes: ["price.live", "live.fee", "livestream."] },
  { key: "referral", icon: Gift, prefixes: ["referral.", "points."] },
] as const;

const GROUPED_PREFIXES = PRICING_KEY_GROUPS.flatMap(({ prefixes }) => prefixes);

const beginsWithAny = ({ key }: Setting, prefixes: readonly string[]) =>
  prefixes.some((prefix) => key.startsWith(prefix));

export default function PricingCenterPanel() {
  const t = useConsoleText();
  const settings = useQuery(settingsQuery());
  return (
    <Section title={t(pricingTexts.title)} description={t(pricingTexts.note)}>
      <QueryView query={settings} empty={<EmptyState title={t(pricingTexts.none)} />}>
        {(rows) => {
          const others = rows.filter(
            (row) => row.key.startsWith("price.") && !beginsWithAny(row, GROUPED_PREFIXES),
          );
          return (
            <CardGrid>
              {PRICING_KEY_GROUPS.map(({ key, icon, prefixes }) => (
                <PriceGroup
                  key={key}
                  title={pricingTexts[key]}
                  icon={icon}
                  prices={rows.filter((row) => beginsWithAny(row, prefixes))}
                />
              ))}
              {others.length > 0 && <PriceGroup title={pricingTexts.other} icon={Tag} prices={others} />}
            </CardGrid>
          );
        }}
      </QueryView>
    </Section>
  );
}

function PriceGroup({ title, icon, prices }: { title: Text; icon: LucideIcon; prices: Setting[] }) {
  const t = useConsoleText();
  return (
    <ListGroup>
      <ListRow
        icon={icon}
        tone="accent"
        title={t(title)}
        description={prices.length === 0 && t(pricingTexts.emptyGroup)}
        value={<Badge variant="secondary">{prices.length}</Badge>}
      />
      {prices.map((price) => (
        <ListRow
          key={price.key}
          title={<Mono>{price.key}</Mono>}
          description={t(describeSetting(price))}
          value={<b className="wrap-anywhere text-fg">{valueWithUnit(price)}</b>}
        />
      ))}
    </ListGroup>
  );
}
