import { useQuery } from "@tanstack/react-query";
import { Plus } from "lucide-react";
import { Button } from "@/ui/actions/Button";
import { Section } from "@/ui/frame/Section";
import { useConsoleAction } from "../panelKit/data/useConsoleAction";
import { QueryList } from "../panelKit/display/QueryList";
import { useConsoleText } from "../panelKit/useConsoleText";
import { createVendor, vendorsQuery } from "./api";
import { texts } from "./texts";
import { VendorCard } from "./VendorCard";

export default function AiVendorsPanel() {
  const t = useConsoleText();
  const vendors = useQuery(vendorsQuery);
  const create = useConsoleAction({ run: () => createVendor(t(texts.newVendor)), done: texts.created });
  return (
    <Section
      title={t(texts.title)}
      description={vendors.data && t(texts.count(vendors.data.length))}
      action={
        <Button size="sm" icon={Plus} loading={create.isPending} onClick={() => create.mutate()}>
          {t(texts.add)}
        </Button>
      }
    >
      <QueryList cards query={vendors} empty={texts.none}>
        {(vendor) => <VendorCard key={vendor.id} vendor={vendor} />}
      </QueryList>
    </Section>
  );
}
