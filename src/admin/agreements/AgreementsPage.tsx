import { useQuery } from "@tanstack/react-query";
import { BadgeCheck, FileText } from "lucide-react";
import { useState } from "react";
import { ListRow } from "@/ui/content/ListRow";
import { Page } from "@/ui/frame/Page";
import { Section } from "@/ui/frame/Section";
import { Dialog } from "@/ui/overlays/Dialog";
import { AgreementText } from "@/wallet/agreement/AgreementText";
import { AccountGate } from "../panelKit/access/AccountGate";
import { QueryList } from "../panelKit/display/QueryList";
import { useConsoleDate, useConsoleText } from "../panelKit/useConsoleText";
import { acceptancesQuery, enabledAgreementsQuery } from "./api";
import { texts } from "./texts";

export default function AgreementsPage() {
  const t = useConsoleText();
  const agreements = useQuery(enabledAgreementsQuery);
  const [reading, setReading] = useState<{ title: string; content: string } | null>(null);
  return (
    <Page title={t(texts.title)}>
      <Section title={t(texts.inForce)}>
        <QueryList query={agreements} empty={texts.noneInForce}>
          {(agreement) => (
            <ListRow
              key={agreement.id}
              icon={FileText}
              title={agreement.title}
              description={`v${agreement.version} · ${agreement.language}`}
              chevron
              onClick={() => setReading(agreement)}
            />
          )}
        </QueryList>
      </Section>
      <AccountGate visitor={null}>{(userId) => <Acceptances userId={userId} />}</AccountGate>
      {reading && (
        <Dialog open size="lg" title={reading.title} onOpenChange={() => setReading(null)}>
          <AgreementText content={reading.content} />
        </Dialog>
      )}
    </Page>
  );
}

function Acceptances({ userId }: { userId: string }) {
  const t = useConsoleText();
  const date = useConsoleDate();
  const acceptances = useQuery(acceptancesQuery(userId));
  const agreements = useQuery(enabledAgreementsQuery).data;
  // A withdrawn agreement can no longer be read, and goes by its key.
  const titleOf = (key: string, language: string) =>
    agreements?.find((found) => found.agreement_key === key && found.language === language)?.title ?? key;

  return (
    <Section title={t(texts.signed)}>
      <QueryList query={acceptances} empty={texts.noneSigned}>
        {({ agreement_key, version, language, accepted_at }) => (
          <ListRow
            key={`${agreement_key} ${version}`}
            icon={BadgeCheck}
            tone="success"
            title={titleOf(agreement_key, language)}
            description={`v${version} · ${date(accepted_at, "mediumDateTime")}`}
          />
        )}
      </QueryList>
    </Section>
  );
}
