import { useQuery } from "@tanstack/react-query";
import { Search } from "lucide-react";
import { IntentCard } from "@/core/intents/IntentCard";
import { Alert, AlertDescription, AlertTitle } from "@/ui/content/Alert";
import { QueryView } from "@/ui/frame/QueryView";
import { WaitingCard } from "../CardParts";
import { numberSearchQuery } from "./api";
import { conditionsOf, summarise } from "./conditions";
import { HitRow } from "./HitRow";
import { NothingFound } from "./NothingFound";
import { isOpen } from "./sources";

interface MarketSearchCardProps {
  params: Record<string, unknown>;
  /** Puts a follow-up request to the assistant. */
  onAsk: (text: string) => unknown;
}

export function MarketSearchCard({ params, onAsk }: MarketSearchCardProps) {
  const conditions = conditionsOf(params);
  const search = useQuery(numberSearchQuery(conditions));
  if (search.isPending) return <WaitingCard>搜索中…</WaitingCard>;

  return (
    <IntentCard>
      <p className="flex gap-1.5 text-muted text-sm">
        <Search aria-hidden className="mt-0.5 size-4 shrink-0" />
        条件：{summarise(conditions)}
      </p>
      <QueryView query={search} empty={<NothingFound conditions={conditions} onAsk={onAsk} />}>
        {(hits) => (
          <>
            {hits.length === 1 && !hits.some(isOpen) && (
              <Alert role="note" variant="warning">
                <AlertTitle>❗ 购买请求未受理</AlertTitle>
                <AlertDescription>该号当前无法直接成交，请按下方提示操作。</AlertDescription>
              </Alert>
            )}
            <ul className="flex flex-col gap-2">
              {hits.map((hit) => (
                <HitRow key={`${hit.source}-${hit.id}`} hit={hit} />
              ))}
            </ul>
            <p className="text-2xs text-muted">
              含二手 / 平台直售 / 拍卖 / 别人持有 共 4 个已发行池 + 一手生成判定
            </p>
          </>
        )}
      </QueryView>
    </IntentCard>
  );
}
