/*
 * Lists the AI vendors as editable cards and adds new ones. Creating runs as a deed that returns
 * the id of the new row. The panel keeps this id, and the card that carries it is scrolled into
 * view.
 */
import { useQuery } from "@tanstack/react-query";
import { Plus } from "lucide-react";
import { useState } from "react";
import { Button } from "@/ui/actions/Button";
import { Section } from "@/ui/frame/Section";
import { useConsoleDeed } from "../panelKit/data/useConsoleDeed";
import { QueryList } from "../panelKit/display/QueryList";
import { useConsoleText } from "../panelKit/useConsoleText";
import { newVendor, vendorsQuery } from "./api";
import { texts } from "./texts";
import { VendorCard } from "./VendorCard";

/** A card is taller than a screen, so a new one would appear out of sight. */
const reveal = (card: HTMLElement | null) => card?.scrollIntoView();

export default function AiVendorsPanel() {
  const t = useConsoleText();
  const vendors = useQuery(vendorsQuery);
  const [addedId, setAddedId] = useState<string>();
  // The name is passed in at the press of the button, already translated, so a new vendor starts
  // out named in the language the console is shown in.
  const create = useConsoleDeed(newVendor(), {
    done: texts.created,
    // Works whether the id or the new card comes first: React calls a ref when it changes on a
    // mounted card, and also when a card mounts with it. Since reveal keeps its identity between
    // renders, later renders don't scroll again.
    onDone: ({ id }) => setAddedId(id),
  });
  return (
    <Section
      title={t(texts.title)}
      description={vendors.data && t(texts.count(vendors.data.length))}
      action={
        <Button
          size="sm"
          icon={Plus}
          loading={create.isPending}
          onClick={() => create.mutate(t(texts.newVendor))}
        >
          {t(texts.add)}
        </Button>
      }
    >
      <p className="text-muted text-sm">{t(texts.onlyRecord)}</p>
      <QueryList cards query={vendors} empty={texts.none}>
        {(vendor) => (
          <div key={vendor.id} ref={vendor.id === addedId ? reveal : null} className="scroll-mt-4">
            <VendorCard vendor={vendor} />
          </div>
        )}
      </QueryList>
    </Section>
  );
}
