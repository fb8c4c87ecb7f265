/*
 * Turns the state of a session's query into one of three cards, each with a way to leave. The
 * query is only read here, except that the retry button fetches again.
 */
import type { UseQueryResult } from "@tanstack/react-query";
import { CircleHelp, RotateCw, TriangleAlert } from "lucide-react";
import type { ReactNode } from "react";
import { explainFailure } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { sessionTexts } from "../session/texts";
import { ActivityStateCard } from "./ActivityStateCard";
import { textRule, texts } from "./texts";

interface UnreadSessionProps {
  query: UseQueryResult;
  onLeave: () => void;
  /** Offered when there is no such session. */
  wayOut: ReactNode;
}

/** A room's screen while it has no row: still loading, failed, or not there. */
export function UnreadSession({ query: { error, isPending, refetch }, onLeave, wayOut }: UnreadSessionProps) {
  const t = useText(textRule);
  // Has to come first: a pending query has no error yet either, and would otherwise be shown as
  // not found.
  if (isPending) return <ActivityStateCard onLeave={onLeave} />;
  if (!error) {
    return (
      <ActivityStateCard icon={CircleHelp} tone="neutral" title={t(sessionTexts.notFound)} onLeave={onLeave}>
        {wayOut}
      </ActivityStateCard>
    );
  }
  // The click handler is wrapped so that `refetch` does not receive the click event as its
  // options.
  return (
    <ActivityStateCard
      icon={TriangleAlert}
      tone="warning"
      title={t(texts.loadFailed)}
      body={explainFailure(error)}
      onLeave={onLeave}
    >
      <Button icon={RotateCw} onClick={() => refetch()}>
        {t(texts.retry)}
      </Button>
    </ActivityStateCard>
  );
}
