import { useMutation } from "@tanstack/react-query";
import { clsx } from "clsx";
import { Check } from "lucide-react";
import { reloadQueries } from "@/core/backend/queryClient";
import { ConflictNotice } from "@/core/editing/ConflictNotice";
import { type Edits, pick } from "@/core/editing/draft";
import { useDraft } from "@/core/editing/useDraft";
import { formatQuon } from "@/core/format/quon";
import { Badge } from "@/ui/content/Badge";
import { Switch } from "@/ui/forms/Switch";
import { RemoveButton, SaveButton } from "../panelKit/controls/buttons";
import { useConsoleAction } from "../panelKit/data/useConsoleAction";
import { useOutcome } from "../panelKit/data/useOutcome";
import { MetaLine, RecordCard, StatTile } from "../panelKit/display/layout";
import { words } from "../panelKit/texts";
import { useConsoleText } from "../panelKit/useConsoleText";
import { changePartner, deletePartner, type Partner, partnersQuery } from "./api";
import { PartnerTermsFields, tooLongTexts } from "./PartnerTermsFields";
import { PARTNER_ROLES, texts } from "./texts";

export function PartnerCard({ partner, businessKeys }: { partner: Partner; businessKeys: string[] }) {
  const t = useConsoleText();
  const remove = useConsoleAction({ run: () => deletePartner(partner.id), done: words.deleted });

  // Everything is saved at once. Leaving a field for a chip makes two changes, so they queue, each shown meanwhile.
  const edits = useDraft(partner);
  const { draft, edit } = edits;
  const { fail } = useOutcome({});
  const change = useMutation({
    scope: { id: partner.id },
    mutationFn: (fields: Edits<Partner>) => changePartner(partner.id, fields),
    onError: fail,
    async onSettled(_, error, { edited }) {
      await reloadQueries(partnersQuery.queryKey);
      if (!error) edits.forget(edited);
    },
  });

  function choose(chosen: Partial<Partner>) {
    edit(chosen);
    // What shows during a save may be an earlier choice that is still on its way.
    const read = pick(change.isPending ? draft : edits.read, (field) => field in chosen);
    change.mutate({ edited: chosen, read });
  }

  function saveTyped(trimmed: Partial<Partner> = {}) {
    edit(trimmed);
    const typed = { ...draft, ...trimmed };
    const tooLong = tooLongTexts(typed);
    const save = edits.toSave(pick(typed, (field) => !tooLong.includes(field)));
    if (Object.keys(save.edited).length > 0) change.mutate(save);
  }

  const role = PARTNER_ROLES[draft.role];
  const organizationName = partner.organization?.org_name;
  return (
    <RecordCard
      label={partner.partner_display_name}
      title={<span className={clsx(!draft.active && "text-subtle")}>{partner.partner_display_name}</span>}
      description={
        change.isPending
          ? t(texts.saving)
          : [role ? t(role) : draft.role, organizationName].filter(Boolean).join(" · ")
      }
      aside={
        <>
          <Switch
            aria-label={t(words.active)}
            checked={draft.active}
            onCheckedChange={(active) => choose({ active })}
          />
          <RemoveButton action={remove} question={texts.confirmDelete(partner.partner_display_name)} />
        </>
      }
      actions={
        edits.changed &&
        change.isError && <SaveButton action={{ mutate: () => saveTyped(), isPending: change.isPending }} />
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
        organization={partner.organization}
        businessKeys={businessKeys}
        labels={{ organization: texts.organization, splits: texts.splitsToToggle }}
        onChoose={choose}
        onType={edit}
        onLeave={saveTyped}
      />
      <ConflictNotice
        draft={edits}
        labels={{
          role: t(texts.role),
          organization_id: t(texts.organization),
          business_keys: t(texts.splitsToToggle),
          contact_email: t(texts.email),
          contact_phone: t(texts.phone),
          notes: t(texts.notes),
          active: t(words.active),
        }}
        values={{ organization_id: organizationName }}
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
