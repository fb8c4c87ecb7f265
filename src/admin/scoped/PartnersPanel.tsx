import { useQuery } from "@tanstack/react-query";
import { clsx } from "clsx";
import { Building2, User } from "lucide-react";
import { Badge } from "@/ui/content/Badge";
import { ListRow } from "@/ui/content/ListRow";
import { Section } from "@/ui/frame/Section";
import { MetaLine } from "../panelKit/display/layout";
import { QueryList } from "../panelKit/display/QueryList";
import { useConsoleText } from "../panelKit/useConsoleText";
import { PARTNER_ROLES, texts as partnerTexts } from "../partners/texts";
import { enterprisePartnersQuery } from "./api";
import type { PanelProps } from "./scope";
import { texts } from "./texts";

export function PartnersPanel({ scope }: PanelProps) {
  const t = useConsoleText();
  const partners = useQuery(enterprisePartnersQuery(scope.accountId));
  return (
    <Section title={t(texts.partners)} description={t(texts.partnersNote)}>
      <QueryList query={partners} empty={texts.noPartners}>
        {({ id, active, role, business_keys, ...partner }) => {
          const isInstitution = partner.partner_type === "institutional";
          const roleLabel = PARTNER_ROLES[role];
          return (
            <ListRow
              key={id}
              icon={isInstitution ? Building2 : User}
              tone={active ? "accent" : "neutral"}
              className={clsx(!active && "text-muted")}
              title={partner.partner_display_name}
              value={active ? null : t(texts.inactive)}
              description={
                <MetaLine>
                  <Badge variant="outline">{partner.partner_zumi_number}</Badge>
                  <Badge variant="secondary">
                    {t(isInstitution ? partnerTexts.institution : partnerTexts.individual)}
                  </Badge>
                  {roleLabel ? t(roleLabel) : role}
                  {business_keys.map((key) => (
                    <Badge key={key} variant={active ? "accent" : "secondary"}>
                      {key}
                    </Badge>
                  ))}
                </MetaLine>
              }
            />
          );
        }}
      </QueryList>
    </Section>
  );
}
