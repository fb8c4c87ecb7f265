import { useQuery } from "@tanstack/react-query";
import { hiddenForNow, useHiddenPast } from "@/core/auth/HiddenPast";
import { useAuthReady } from "@/core/auth/session";
import { useText } from "@/core/language/useText";
import { Badge } from "@/ui/content/Badge";
import { Card } from "@/ui/content/Card";
import { QueryView } from "@/ui/frame/QueryView";
import { Section } from "@/ui/frame/Section";
import { formatTicket } from "../season/figures";
import { myTicketsQuery } from "./api";
import { texts } from "./texts";

export function MyLuckyTickets({ maxPerUser }: { maxPerUser: number }) {
  const t = useText();
  const isHidden = useHiddenPast() !== null;
  const myTickets = useQuery(myTicketsQuery(useAuthReady().accountId));
  return (
    <QueryView query={myTickets} loading={null}>
      {(tickets) => (
        <Section
          title={t(texts.myTickets)}
          action={maxPerUser > 0 && <Badge variant="secondary">{`${tickets.length} / ${maxPerUser}`}</Badge>}
        >
          <Card className="flex flex-wrap gap-2">
            {tickets.length === 0 && (
              <p className="grow text-center text-muted text-sm">
                {t(isHidden ? hiddenForNow : texts.noTickets)}
              </p>
            )}
            {tickets.map((number) => (
              <Badge key={number} variant="warning" className="px-3 py-1 text-sm">
                🎫 {formatTicket(number)}
              </Badge>
            ))}
          </Card>
        </Section>
      )}
    </QueryView>
  );
}
