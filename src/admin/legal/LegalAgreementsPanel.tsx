/*
 * Shows the versions of the legal agreements, each with a switch, and in a second tab the number
 * of acceptances per version. The counts query serves both tabs: it is listed on its own and also
 * matched to the version cards. Switching goes through switchAgreement, and a refusal with
 * last_in_force leads to a question whose confirmation sends a second request with stopsSale set.
 */
import { useQuery } from "@tanstack/react-query";
import { Eye } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { Button } from "@/ui/actions/Button";
import { Alert } from "@/ui/content/Alert";
import { Badge } from "@/ui/content/Badge";
import { ListRow } from "@/ui/content/ListRow";
import { Switch } from "@/ui/forms/Switch";
import { Section } from "@/ui/frame/Section";
import { confirm } from "@/ui/overlays/confirm";
import { Dialog } from "@/ui/overlays/Dialog";
import { AgreementText } from "@/wallet/agreement/AgreementText";
import { useConsoleAction } from "../panelKit/data/useConsoleAction";
import { MetaLine, Mono, RecordCard } from "../panelKit/display/layout";
import { QueryList } from "../panelKit/display/QueryList";
import { SubTabs } from "../panelKit/display/SubTabs";
import { words } from "../panelKit/texts";
import { useConsoleDate, useConsoleText } from "../panelKit/useConsoleText";
import { type Agreement, acceptanceCountsQuery, agreementsQuery, switchAgreement } from "./api";
import { LEGAL_TABS, texts } from "./texts";

export default function LegalAgreementsPanel() {
  const t = useConsoleText();
  const agreements = useQuery(agreementsQuery);
  const counts = useQuery(acceptanceCountsQuery);
  // Undefined as long as there are no counts, which the card shows as a dash, and 0 once they are
  // there without a row for this key and version. Language is not compared, so cards for the same
  // key and version in two languages show the same number.
  const acceptancesOf = ({ agreement_key, version }: Agreement) =>
    counts.data &&
    (counts.data.find((count) => count.agreement_key === agreement_key && count.version === version)
      ?.acceptances ??
      0);

  const versions = (
    <>
      <QueryList cards query={agreements} empty={texts.none}>
        {(agreement) => (
          <AgreementCard key={agreement.id} agreement={agreement} acceptances={acceptancesOf(agreement)} />
        )}
      </QueryList>
      <Alert role="note">{t(texts.rollout)}</Alert>
    </>
  );
  // Key and version together identify a count. The agreement key alone would repeat as a React key
  // as soon as one agreement had counts for two versions.
  const acceptances = (
    <QueryList query={counts} empty={texts.noAcceptances}>
      {(count) => (
        <ListRow
          key={`${count.agreement_key} ${count.version}`}
          title={
            <>
              <Mono>{count.agreement_key}</Mono> <Badge variant="secondary">v{count.version}</Badge>
            </>
          }
          value={count.acceptances}
        />
      )}
    </QueryList>
  );

  return (
    <Section title={t(texts.title)} description={t(texts.note)}>
      <SubTabs labels={LEGAL_TABS} panels={{ versions, acceptances }} />
    </Section>
  );
}

interface AgreementCardProps {
  agreement: Agreement;
  /**
   * Undefined means that the number is not known, which must stay distinct from a known 0.
   */
  acceptances: number | undefined;
}

/**
 * The switch is given the stored enabled value and no local copy, so a refused change leaves
 * nothing here to set back. Its position follows the agreement that the query delivers.
 */
function AgreementCard({ agreement, acceptances }: AgreementCardProps) {
  const t = useConsoleText();
  const date = useConsoleDate();
  const { id, title, version, language, enabled } = agreement;
  const [previewing, setPreviewing] = useState(false);
  const toggle = useConsoleAction({
    // The switch passes on alone, so a first attempt goes out with stopsSale false. True comes
    // solely from the confirmed retry below.
    run: ({ on, stopsSale = false }: { on: boolean; stopsSale?: boolean }) =>
      switchAgreement(id, on, stopsSale),
    done: words.updated,
    // The branch is taken on the code, not on the wording of the reason. For last_in_force the
    // question takes the place of the error toast; other refusals show their reason.
    onRefused(reason, code) {
      if (code === "last_in_force") void askWhetherToStopSale();
      else toast.error(t(words.failed), { description: reason });
    },
  });

  // Runs after the server has refused, so the panel need not work out for itself which version is
  // the last. For example, a first call with on false is refused with last_in_force, the operator
  // confirms, and the second call carries on false and stopsSale true. Without the confirmation
  // nothing more is sent.
  async function askWhetherToStopSale() {
    const stopsSale = await confirm({
      title: t(texts.lastInForce),
      description: t(texts.saleStops),
      confirmLabel: t(texts.switchOff),
      danger: true,
    });
    if (stopsSale) toggle.mutate({ on: false, stopsSale });
  }

  // A bare date would be read as midnight in UTC, which is the day before in the Americas.
  const effective = date(`${agreement.effective_date}T00:00`, "date");

  return (
    <RecordCard
      title={title}
      description={`${t(texts.key)}: ${agreement.agreement_key} · ${t(texts.effective)} ${effective}`}
      aside={
        <Switch
          aria-label={t(words.active)}
          checked={enabled}
          onCheckedChange={(on) => toggle.mutate({ on })}
        />
      }
      actions={
        <>
          <p className="mr-auto text-muted text-sm">
            {t(texts.acceptedBy)}: <b className="text-fg">{acceptances ?? "—"}</b>
          </p>
          <Button size="sm" variant="secondary" icon={Eye} onClick={() => setPreviewing(true)}>
            {t(texts.preview)}
          </Button>
        </>
      }
    >
      <MetaLine>
        <Badge variant="secondary">v{version}</Badge>
        <Badge variant="outline">{language.toUpperCase()}</Badge>
        {enabled && <Badge variant="success">{t(texts.enabled)}</Badge>}
      </MetaLine>
      <Dialog
        size="lg"
        open={previewing}
        onOpenChange={setPreviewing}
        title={`${title} · v${version} (${language})`}
      >
        <AgreementText content={agreement.content} />
      </Dialog>
    </RecordCard>
  );
}
