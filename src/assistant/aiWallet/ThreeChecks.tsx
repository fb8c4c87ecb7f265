import { FileCheck, ShieldCheck, Wallet } from "lucide-react";
import type { Text } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { Badge } from "@/ui/content/Badge";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { Section } from "@/ui/frame/Section";
import { Skeleton } from "@/ui/frame/Skeleton";
import type { MyAIReadiness } from "../readiness/useMyAIReadiness";
import { textRule, texts } from "./texts";

function whyNotAlive({ isKilled, isPaused }: MyAIReadiness["wallet"]) {
  if (isKilled) return texts.stopped;
  return isPaused ? texts.paused : texts.notActivated;
}

export function ThreeChecks({ readiness: { checks, wallet, isLoading } }: { readiness: MyAIReadiness }) {
  const t = useText(textRule);
  const pill = (holds: boolean, yes: Text, no: Text) =>
    isLoading ? (
      <Skeleton className="h-5 w-16 rounded-full" />
    ) : (
      <CheckPill holds={holds} label={t(holds ? yes : no)} />
    );

  return (
    <Section title={t(texts.checks)}>
      <ListGroup>
        <ListRow
          icon={FileCheck}
          title={t(texts.contract)}
          trailing={pill(checks.contractSigned, texts.signed, texts.notSigned)}
        />
        <ListRow
          icon={ShieldCheck}
          title={t(texts.authorization)}
          trailing={pill(checks.authorizationActive, texts.active, texts.none)}
        />
        <ListRow
          icon={Wallet}
          title={t(texts.walletStatus)}
          trailing={pill(checks.walletAlive, texts.alive, whyNotAlive(wallet))}
        />
      </ListGroup>
    </Section>
  );
}

function CheckPill({ holds, label }: { holds: boolean; label: string }) {
  return (
    <Badge role="status" variant={holds ? "success" : "secondary"}>
      <span aria-hidden className="size-1.5 rounded-full bg-current" />
      {label}
    </Badge>
  );
}
