import { useMutation } from "@tanstack/react-query";
import { clsx } from "clsx";
import { Check } from "lucide-react";
import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { queryClient, reloadQueries } from "@/core/backend/queryClient";
import { formatQuon } from "@/core/format/quon";
import { Badge } from "@/ui/content/Badge";
import { Switch } from "@/ui/forms/Switch";
import { RemoveButton } from "../panelKit/controls/buttons";
import { useConsoleAction } from "../panelKit/data/useConsoleAction";
import { useDraft } from "../panelKit/data/useDraft";
import { MetaLine, RecordCard, StatTile } from "../panelKit/display/layout";
import { words } from "../panelKit/texts";
import { useConsoleText } from "../panelKit/useConsoleText";
import { changePartner, deletePartner, type LinkChoices, type Partner, partnersQuery } from "./api";
import { PartnerTermsFields } from "./PartnerTermsFields";
import { PARTNER_ROLES, texts } from "./texts";

export function PartnerCard({ partner, choices }: { partner: Partner; choices: LinkChoices }) {
  const t = useConsoleText();
  const remove = useConsoleAction({ run: () => deletePartner(partner.id), done: words.deleted });

  // Leaving a field for a chip makes two changes at once, so they queue, and each shows until it is stored or refused.
  const { draft, edit, discard } = useDraft(partner);
  const mutationKey = ["partner", partner.id];
  const change = useMutation({
    mutationKey,
    scope: { id: partner.id },
    mutationFn: (fields: Parameters<typeof changePartner>[1]) => changePartner(partner.id, fields),
    onMutate: edit,
    onError: (error) => toast.error(t(words.failed), { description: explainFailure(error) }),
    async onSettled() {
      await reloadQueries(partnersQuery.queryKey);
      if (queryClient.isMutating({ mutationKey }) === 1) discard();
    },
  });

  const role = PARTNER_ROLES[draft.role];
  const organization = choices.organizations.find(({ id }) => id === draft.organization_id);
  return (
    <RecordCard
      label={partner.partner_display_name}
      title={<span className={clsx(!draft.active && "text-subtle")}>{partner.partner_display_name}</span>}
      description={
        change.isPending
          ? t(texts.saving)
          : [role ? t(role) : draft.role, organization?.org_name].filter(Boolean).join(" · ")
      }
      aside={
        <>
          <Switch
            aria-label={t(words.active)}
            checked={draft.active}
            onCheckedChange={(active) => change.mutate({ active })}
          />
          <RemoveButton action={remove} question={texts.confirmDelete(partner.partner_display_name)} />
        </>
      }
    >
      <MetaLine>
        <Badge variant="secondary">{partner.partner_zumi_number}</Badge>
        <Badge variant="accent">
          {t(partner.partner_type === "institutional" ? texts.institution : texts.individual)}
        </Badge>
        <KycBadge status={partner.figures?.kyc_status ?? "none"} />
      </MetaLine>
      <div className="flex gap-2">
        <StatTile label={t(texts.recentInflow)}>{formatQuon(partner.figures?.inflow_30_days ?? 0)}</StatTile>
        <StatTile label={t(texts.totalInflow)}>{formatQuon(partner.figures?.inflow_total ?? 0)}</StatTile>
      </div>
      <PartnerTermsFields
        terms={draft}
        choices={choices}
        labels={{ organization: texts.organization, splits: texts.splitsToToggle }}
        onChange={change.mutate}
      />
    </RecordCard>
  );
}

function KycBadge({ status }: { status: string }) {
  const t = useConsoleText();
  if (status === "approved")
    return (
      <Badge variant="success" icon={Check}>
        {t(texts.kycApproved)}
      </Badge>
    );
  if (status === "pending") return <Badge variant="warning">{t(texts.kycPending)}</Badge>;
  if (status === "none") return <Badge variant="outline">{t(texts.noKyc)}</Badge>;
  return <Badge variant="danger">{t(texts.kycRejected)}</Badge>;
}
