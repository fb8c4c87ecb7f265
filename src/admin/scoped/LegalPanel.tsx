import { useQuery } from "@tanstack/react-query";
import type { Text } from "@/core/language/text";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Badge } from "@/ui/content/Badge";
import { ListRow } from "@/ui/content/ListRow";
import { QueryView, type Read } from "@/ui/frame/QueryView";
import { Section } from "@/ui/frame/Section";
import { enabledAgreementsQuery } from "../agreements/api";
import { MetaLine, RecordCard } from "../panelKit/display/layout";
import { QueryList } from "../panelKit/display/QueryList";
import { useConsoleText } from "../panelKit/useConsoleText";
import { enterpriseKycQuery, personalKycQuery } from "./api";
import { KycStatusBadge } from "./KycStatusBadge";
import type { PanelProps } from "./scope";
import { texts } from "./texts";

export function LegalPanel({ scope: { tier, accountId } }: PanelProps) {
  return tier === "personal" ? (
    <PersonalLegalView userId={accountId} />
  ) : (
    <EnterpriseLegalView enterpriseId={accountId} />
  );
}

function PersonalLegalView({ userId }: { userId: string }) {
  const t = useConsoleText();
  const status = useQuery(personalKycQuery(userId));
  return (
    <>
      <KycCard title={texts.myLegalStatus} label={texts.kycStatus} status={status} />
      <RecordCard
        title={t(texts.userAgreements)}
        description={t(texts.signedVersions)}
        aside={
          <ButtonLink to="/legal" variant="soft" size="sm">
            {t(texts.view)}
          </ButtonLink>
        }
      />
    </>
  );
}

function EnterpriseLegalView({ enterpriseId }: { enterpriseId: string }) {
  const t = useConsoleText();
  const status = useQuery(enterpriseKycQuery(enterpriseId));
  const agreements = useQuery(enabledAgreementsQuery);
  return (
    <>
      <KycCard title={texts.enterpriseLegal} label={texts.enterpriseKycStatus} status={status} />
      <Section title={t(texts.activeAgreements)}>
        <QueryList query={agreements} empty={texts.none}>
          {({ id, title, version, language, agreement_key }) => (
            <ListRow
              key={id}
              title={`${title} v${version} · ${language}`}
              description={<Badge variant="outline">{agreement_key}</Badge>}
            />
          )}
        </QueryList>
      </Section>
    </>
  );
}

function KycCard({ title, label, status }: { title: Text; label: Text; status: Read<string> }) {
  const t = useConsoleText();
  return (
    <RecordCard title={t(title)}>
      <QueryView query={status} loading={<MetaLine>{t(label)}: …</MetaLine>}>
        {(found) => (
          <MetaLine>
            {t(label)}: <KycStatusBadge status={found} />
          </MetaLine>
        )}
      </QueryView>
    </RecordCard>
  );
}
