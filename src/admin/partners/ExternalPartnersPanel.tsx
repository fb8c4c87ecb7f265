import { useQuery } from "@tanstack/react-query";
import { Plus } from "lucide-react";
import { useState } from "react";
import { searchFor } from "@/core/format/searchFor";
import { Button } from "@/ui/actions/Button";
import { SearchInput } from "@/ui/forms/SearchInput";
import { QueryView } from "@/ui/frame/QueryView";
import { Section } from "@/ui/frame/Section";
import { QueryList } from "../panelKit/display/QueryList";
import { useConsoleText } from "../panelKit/useConsoleText";
import { businessKeysQuery, type Partner, partnersQuery } from "./api";
import { NewPartnerForm } from "./NewPartnerForm";
import { PartnerCard } from "./PartnerCard";
import { texts } from "./texts";

export default function ExternalPartnersPanel() {
  const t = useConsoleText();
  const partners = useQuery(partnersQuery);
  const businessKeys = useQuery(businessKeysQuery);
  const [search, setSearch] = useState("");
  const [adding, setAdding] = useState(false);
  const isSought = searchFor(search);
  const isFound = ({ partner_display_name, partner_zumi_number, role }: Partner) =>
    isSought(partner_display_name, partner_zumi_number, role);
  const found = { ...partners, data: partners.data?.filter(isFound) };

  return (
    <Section
      title={t(texts.title)}
      description={partners.data && t(texts.count(partners.data.length))}
      action={
        <Button size="sm" icon={Plus} className="shrink-0" onClick={() => setAdding(true)}>
          {t(texts.add)}
        </Button>
      }
    >
      <SearchInput placeholder={t(texts.search)} value={search} onValueChange={setSearch} />
      <QueryView query={businessKeys}>
        {(keys) => (
          <>
            <div hidden={!adding}>
              <NewPartnerForm
                businessKeys={keys}
                onRestored={() => setAdding(true)}
                onClose={() => setAdding(false)}
              />
            </div>
            {/* Drawn anew by each search: whom it leaves out has not left the list. */}
            <QueryList key={search} cards query={found} empty={texts.none}>
              {(partner) => <PartnerCard key={partner.id} partner={partner} businessKeys={keys} />}
            </QueryList>
          </>
        )}
      </QueryView>
    </Section>
  );
}
