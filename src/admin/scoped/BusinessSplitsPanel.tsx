import { useQuery } from "@tanstack/react-query";
import { Badge } from "@/ui/content/Badge";
import { Detail, DetailList } from "@/ui/content/DetailList";
import { Section } from "@/ui/frame/Section";
import { formatPercent } from "../panelKit/display/figures";
import { Mono, RecordCard } from "../panelKit/display/layout";
import { QueryList } from "../panelKit/display/QueryList";
import { useConsoleText } from "../panelKit/useConsoleText";
import { enterpriseSplitsQuery } from "./api";
import type { PanelProps } from "./scope";
import { texts } from "./texts";

export function BusinessSplitsPanel({ scope }: PanelProps) {
  const t = useConsoleText();
  const splits = useQuery(enterpriseSplitsQuery(scope.accountId));
  const count = splits.data?.length;
  return (
    <Section title={t(texts.splits)} description={count ? t(texts.splitsNote(count)) : null}>
      <QueryList cards query={splits} empty={texts.noSplits}>
        {({ business_key, active, description, split_config, ecosystem_ratio }) => (
          <RecordCard
            key={business_key}
            label={business_key}
            title={<Mono>{business_key}</Mono>}
            description={description}
            aside={
              <Badge variant={active ? "success" : "secondary"}>
                {t(active ? texts.active : texts.inactive)}
              </Badge>
            }
          >
            <DetailList>
              {Object.entries(split_config ?? {}).map(([recipient, ratio]) => (
                <Detail key={recipient} label={recipient}>
                  {formatPercent(Number(ratio))}
                </Detail>
              ))}
            </DetailList>
            <DetailList className="-mx-2 rounded-control bg-accent-soft p-2 text-accent">
              <Detail label="ecosystem_ratio">{formatPercent(ecosystem_ratio)}</Detail>
            </DetailList>
          </RecordCard>
        )}
      </QueryList>
    </Section>
  );
}
