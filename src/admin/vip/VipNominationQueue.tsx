import { useQuery } from "@tanstack/react-query";
import { Crown, Globe } from "lucide-react";
import { useState } from "react";
import { Badge } from "@/ui/content/Badge";
import { Card } from "@/ui/content/Card";
import { Detail, DetailList } from "@/ui/content/DetailList";
import { Section } from "@/ui/frame/Section";
import { DecisionButtons } from "../panelKit/controls/buttons";
import { NoteDialog } from "../panelKit/controls/NoteDialog";
import { useConsoleAction } from "../panelKit/data/useConsoleAction";
import { MetaLine, Mono, RecordCard } from "../panelKit/display/layout";
import { QueryList } from "../panelKit/display/QueryList";
import { useConsoleDate, useConsoleText } from "../panelKit/useConsoleText";
import { approveNomination, type Nomination, nominationsQuery, rejectNomination } from "./api";
import { nominationTexts, refusals } from "./texts";

export function VipNominationQueue() {
  const t = useConsoleText();
  const nominations = useQuery(nominationsQuery);
  return (
    <Section
      title={t(nominationTexts.title)}
      description={nominations.data && t(nominationTexts.pending(nominations.data.length))}
    >
      <QueryList cards query={nominations} empty={nominationTexts.none}>
        {(nomination) => <NominationCard key={nomination.id} nomination={nomination} />}
      </QueryList>
    </Section>
  );
}

function NominationCard({ nomination }: { nomination: Nomination }) {
  const t = useConsoleText();
  const date = useConsoleDate();
  const [rejecting, setRejecting] = useState(false);
  const approve = useConsoleAction({
    run: () => approveNomination(nomination.id),
    done: nominationTexts.approved,
    failed: nominationTexts.approveFailed,
    refusals,
  });
  const reject = useConsoleAction({
    run: (reason: string) => rejectNomination(nomination.id, reason),
    done: nominationTexts.rejected,
    failed: nominationTexts.rejectFailed,
    refusals,
    onDone: () => setRejecting(false),
  });

  return (
    <RecordCard
      label={nomination.nominee_user_id}
      title={
        <MetaLine>
          <Badge>→ {nomination.target_level.toUpperCase()}</Badge>
          {nomination.nominator_role === "country_head" ? (
            <Badge variant="accent" icon={Globe}>
              {t(nominationTexts.countryHead)}
            </Badge>
          ) : (
            <Badge variant="success" icon={Crown}>
              {t(nominationTexts.member)}
            </Badge>
          )}
          <span className="font-normal">{date(nomination.created_at, "timestamp")}</span>
        </MetaLine>
      }
      actions={
        <DecisionButtons
          busy={approve.isPending || reject.isPending}
          reject={nominationTexts.reject}
          onDecide={(approved) => (approved ? approve.mutate() : setRejecting(true))}
        />
      }
    >
      <DetailList>
        <Detail label={`${t(nominationTexts.nominator)}:`}>
          <Mono>{nomination.nominator_user_id}</Mono>
        </Detail>
        <Detail label={`${t(nominationTexts.nominee)}:`}>
          <Mono>{nomination.nominee_user_id}</Mono>
        </Detail>
      </DetailList>
      {nomination.notes && (
        <Card variant="inset" padding="sm" className="wrap-anywhere text-sm">
          {nomination.notes}
        </Card>
      )}
      {rejecting && (
        <NoteDialog
          title={nominationTexts.reason}
          placeholder={nominationTexts.reasonExample}
          confirmLabel={nominationTexts.confirmReject}
          busy={reject.isPending}
          onConfirm={reject.mutate}
          onClose={() => setRejecting(false)}
        />
      )}
    </RecordCard>
  );
}
