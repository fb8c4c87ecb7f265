import { useMutation, useQuery } from "@tanstack/react-query";
import { Hash } from "lucide-react";
import { toast } from "sonner";
import { adminFailure, adminRefusals } from "@/core/admin/adminFailure";
import { earlierDecisions } from "@/core/admin/decideOnce";
import { KeptRow, useKeptRows, useVerdict } from "@/core/admin/keptRows";
import { explainFailure } from "@/core/backend/explainFailure";
import { reloadQueries } from "@/core/backend/queryClient";
import { formatDate } from "@/core/format/dates";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Card } from "@/ui/content/Card";
import { GrowingList } from "@/ui/content/GrowingList";
import { EmptyState } from "@/ui/frame/EmptyState";
import { QueryView } from "@/ui/frame/QueryView";
import { Section } from "@/ui/frame/Section";
import { formatMoney } from "../../season/figures";
import { decideListing, type Listing, pendingListingsQuery } from "./api";
import { texts } from "./texts";

export function NumberListingReviewPanel() {
  const t = useText();
  const pending = useQuery(pendingListingsQuery);
  return (
    <Section title={t(texts.title)}>
      <QueryView query={pending} empty={<EmptyState icon={Hash} title={t(texts.none)} />}>
        {(listings) => <Listings listings={listings} />}
      </QueryView>
    </Section>
  );
}

function Listings({ listings }: { listings: Listing[] }) {
  const rows = useKeptRows(listings, ({ id }) => id);
  return (
    <GrowingList items={rows} step={12}>
      {(drawn) =>
        drawn.map(({ id, item, isGone }) => (
          <KeptRow key={id} isGone={isGone}>
            <ListingCard listing={item} />
          </KeptRow>
        ))
      }
    </GrowingList>
  );
}

function ListingCard({ listing }: { listing: Listing }) {
  const t = useText();
  const noteVerdict = useVerdict();
  const { id, zumi_number, price, description, created_at } = listing;
  const { mutate: decide, isPending: deciding } = useMutation({
    mutationFn: (status: "active" | "rejected") => decideListing({ id, status }),
    onSuccess(_rows, status) {
      noteVerdict(t(texts[status]));
      toast.success(t(texts[status]));
    },
    async onError(error) {
      toast.error(explainFailure(await adminFailure(error), { ...adminRefusals, ...earlierDecisions }));
    },
    onSettled: () => reloadQueries(pendingListingsQuery.queryKey),
  });

  return (
    <Card role="group" aria-label={zumi_number} className="flex flex-col gap-3">
      <div className="flex flex-wrap items-start justify-between gap-x-3">
        <div>
          <p className="font-mono font-semibold">Zumi:{zumi_number}</p>
          <p className="text-muted text-xs">{formatDate(created_at ?? "", "date")}</p>
        </div>
        <p className="text-title tabular-nums">{price === null ? "$" : formatMoney(price)}</p>
      </div>
      {description && <p className="wrap-anywhere text-muted text-sm">{description}</p>}
      <div className="grid grid-cols-2 gap-2">
        <Button variant="soft" disabled={deciding} onClick={() => decide("active")}>
          ✅ {t(texts.approve)}
        </Button>
        <Button variant="danger-soft" disabled={deciding} onClick={() => decide("rejected")}>
          ❌ {t(texts.reject)}
        </Button>
      </div>
    </Card>
  );
}
