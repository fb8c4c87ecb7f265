import { useQuery } from "@tanstack/react-query";
import { Hash } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { useAuth } from "@/core/auth/AuthProvider";
import { ToSignIn } from "@/core/auth/ToSignIn";
import { readsChinese } from "@/core/language/text";
import { useText } from "@/core/language/useText";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Badge } from "@/ui/content/Badge";
import { Card } from "@/ui/content/Card";
import { GrowingList } from "@/ui/content/GrowingList";
import { EmptyState } from "@/ui/frame/EmptyState";
import { LoadingState } from "@/ui/frame/LoadingState";
import { Page } from "@/ui/frame/Page";
import { QueryView } from "@/ui/frame/QueryView";
import { useNavigate } from "@/ui/frame/useNavigate";
import type { NumberRow } from "../listings/api";
import { NumberHeadline } from "../listings/NumberParts";
import { SECONDARY_PATH } from "../listings/paths";
import { ListNumberSheet } from "../selling/ListNumberSheet";
import { type Holdings, holdingsQuery } from "./api";
import { RenewDialog, SwapDialog } from "./FeeDialogs";
import { HeldNumberCard, type HoldingAction } from "./HeldNumberCard";
import { texts } from "./texts";
import { useFeeDeeds } from "./useFeeDeeds";

export default function MyNumbersPage() {
  const t = useText();
  const { user, loading } = useAuth();
  if (!user && !loading) return <ToSignIn />;
  return (
    <Page
      title={t(texts.title)}
      actions={
        <ButtonLink to={SECONDARY_PATH} variant="soft" size="sm">
          {t(texts.market)}
        </ButtonLink>
      }
    >
      {user ? <MyNumbers userId={user.id} /> : <LoadingState />}
    </Page>
  );
}

export function MyNumbers({ userId }: { userId: string }) {
  const query = useQuery(holdingsQuery(userId));
  return <QueryView query={query}>{(holdings) => <HeldNumbers holdings={holdings} />}</QueryView>;
}

function HeldNumbers({ holdings }: { holdings: Holdings }) {
  const t = useText();
  const navigate = useNavigate();
  const [open, setOpen] = useState<{ action: HoldingAction; row: NumberRow } | null>(null);
  const close = () => setOpen(null);
  const { swap, renewal } = useFeeDeeds(close);

  function showListing() {
    toast.success(t(texts.listedOnSecondary));
    navigate(SECONDARY_PATH);
  }

  return (
    <>
      <BenefitCard {...holdings} />
      {holdings.rows.length === 0 && <EmptyState icon={Hash} title={t(texts.none)} />}
      <GrowingList items={holdings.rows} step={12}>
        {(drawn) =>
          drawn.map((row) => (
            <HeldNumberCard
              key={row.id}
              row={row}
              holdings={holdings}
              onAction={(action) => setOpen({ action, row })}
            />
          ))
        }
      </GrowingList>
      {open?.action === "list" && (
        <ListNumberSheet row={open.row} isCn={readsChinese()} onClose={close} onSuccess={showListing} />
      )}
      {open?.action === "swap" && (
        <SwapDialog swap={swap} number={open.row.zumi_number} holdings={holdings} onClose={close} />
      )}
      {open?.action === "renew" && (
        <RenewDialog renewal={renewal} number={open.row.zumi_number} holdings={holdings} onClose={close} />
      )}
    </>
  );
}

function BenefitCard({ benefitNumber, kycDone, swapFee }: Holdings) {
  const t = useText();
  return (
    <Card variant="accent" className="flex flex-col gap-2">
      <div className="flex items-center justify-between gap-2">
        <h2 className="font-medium text-muted text-sm">{t(texts.benefitNumber)}</h2>
        <Badge variant={kycDone ? "success" : "warning"}>
          {t(kycDone ? texts.kycDone : texts.kycRequired)}
        </Badge>
      </div>
      {benefitNumber ? (
        <NumberHeadline number={benefitNumber} />
      ) : (
        <p className="text-headline">{t(texts.notSet)}</p>
      )}
      <p className="text-muted text-xs">{t(texts.benefitTerms(swapFee))}</p>
    </Card>
  );
}
