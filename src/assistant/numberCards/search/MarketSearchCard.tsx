/*
 * Shows what a search for numbers found. The raw params become conditions, which serve both as the
 * query's input and as the summary above the results. A pending search shows a waiting card; after
 * that QueryView chooses between the list and the suggestions of NothingFound.
 */
import { useQuery } from "@tanstack/react-query";
import { Search } from "lucide-react";
import { IntentCard } from "@/core/intents/IntentCard";
import { useText } from "@/core/language/useText";
import { Alert, AlertDescription, AlertTitle } from "@/ui/content/Alert";
import { QueryView } from "@/ui/frame/QueryView";
import { WaitingCard } from "../CardParts";
import { textRule, searchTexts as texts } from "../texts";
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

/**
 * The warning appears for a single hit that is not open, where the user probably asked for that
 * very number; in a longer list each row's hint has to do. Row keys join source and id, since ids
 * come from different tables and could coincide.
 */
export function MarketSearchCard({ params, onAsk }: MarketSearchCardProps) {
  const t = useText(textRule);
  const conditions = conditionsOf(params);
  // The conditions are a new object on every render, but query keys are compared by content, so
  // equal params do not start another search.
  const search = useQuery(numberSearchQuery(conditions));
  if (search.isPending) return <WaitingCard>{t(texts.searching)}</WaitingCard>;

  return (
    <IntentCard>
      <p className="flex gap-1.5 text-muted text-sm">
        <Search aria-hidden className="mt-0.5 size-4 shrink-0" />
        {t(texts.conditions) + summarise(conditions, t)}
      </p>
      <QueryView query={search} empty={<NothingFound conditions={conditions} onAsk={onAsk} />}>
        {(hits) => (
          <>
            {hits.length === 1 && !hits.some(isOpen) && (
              <Alert role="note" variant="warning">
                <AlertTitle>{t(texts.notAccepted)}</AlertTitle>
                <AlertDescription>{t(texts.notDirectly)}</AlertDescription>
              </Alert>
            )}
            <ul className="flex flex-col gap-2">
              {hits.map((hit) => (
                <HitRow key={`${hit.source}-${hit.id}`} hit={hit} onAsk={onAsk} />
              ))}
            </ul>
            <p className="text-2xs text-muted">{t(texts.pools)}</p>
          </>
        )}
      </QueryView>
    </IntentCard>
  );
}
