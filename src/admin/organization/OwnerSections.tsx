/*
 * Gives an owner the list of members and the actions on the organisation as a whole. The member
 * rows handle editing and removal by themselves, while adding, transferring and deactivating open
 * dialogs held by the section component. Adding, editing and removing keep the owner on the page
 * and reload the organisation, whose new members then come back in through the props.
 */
import { ArrowLeftRight, Pencil, Plus, Power, ShieldCheck, Trash2, User, Users } from "lucide-react";
import { useState } from "react";
import { Button } from "@/ui/actions/Button";
import { IconButton } from "@/ui/actions/IconButton";
import { Card } from "@/ui/content/Card";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { EmptyState } from "@/ui/frame/EmptyState";
import { Section } from "@/ui/frame/Section";
import { confirm } from "@/ui/overlays/confirm";
import { ItemList } from "../panelKit/display/QueryList";
import { useConsoleText } from "../panelKit/useConsoleText";
import { type Member, type Organization, reloadOrganization, removeMember } from "./api";
import { OrgMemberAddDialog, OrgMemberPermissionsDialog } from "./MemberDialogs";
import { OrgDeactivateDialog, OrgTransferDialog } from "./PartingDialogs";
import { grantedKeys } from "./permissions";
import { texts } from "./texts";
import { useOrgChange } from "./useOrgChange";

export function OwnerSections({ org, members }: { org: Organization; members: Member[] }) {
  const t = useConsoleText();
  // One value stands for the three dialogs, so no two of them can be open together. "add" is set
  // from two places: the button above the members and the manage row among the owner's actions.
  const [dialog, setDialog] = useState<"add" | "transfer" | "deactivate" | null>(null);
  const close = () => setDialog(null);
  // The dialogs at the end are mounted only while chosen, so what was typed or ticked in one is
  // gone when it is opened again; a half-typed confirmation does not linger. In the list, the
  // search text joins name and number, so a member can be found by either. The key is the user's
  // id, which keeps a row's own state with its member when the list is filtered or changes order.
  return (
    <>
      <Section
        title={t(texts.subRoles)}
        action={
          <Button size="sm" variant="soft" icon={Plus} onClick={() => setDialog("add")}>
            {t(texts.add)}
          </Button>
        }
      >
        {members.length === 0 ? (
          <Card>
            <EmptyState icon={Users} title={t(texts.noSubRoles)} className="py-2" />
          </Card>
        ) : (
          <ItemList
            byPress
            items={members}
            searchIn={(member) => [member.displayName, member.zumiNumber].join(" ")}
          >
            {(member) => <MemberRow key={member.userId} orgId={org.id} member={member} />}
          </ItemList>
        )}
      </Section>

      <Section title={t(texts.ownerActions)}>
        <ListGroup>
          <ListRow
            chevron
            icon={ArrowLeftRight}
            tone="warning"
            title={t(texts.transfer)}
            description={t(texts.transferNote)}
            onClick={() => setDialog("transfer")}
          />
          <ListRow
            chevron
            icon={Power}
            tone="danger"
            title={t(texts.deactivate)}
            description={t(texts.deactivateNote)}
            onClick={() => setDialog("deactivate")}
          />
          <ListRow
            icon={ShieldCheck}
            tone="success"
            title={t(texts.updateKyc)}
            description={t(texts.updateKycNote)}
            to="/home/me/kyc"
          />
          <ListRow
            chevron
            icon={Users}
            title={t(texts.manage)}
            description={t(texts.manageNote)}
            onClick={() => setDialog("add")}
          />
        </ListGroup>
      </Section>

      {dialog === "add" && <OrgMemberAddDialog orgId={org.id} onClose={close} />}
      {dialog === "transfer" && <OrgTransferDialog org={org} onClose={close} />}
      {dialog === "deactivate" && <OrgDeactivateDialog org={org} onClose={close} />}
    </>
  );
}

/**
 * Holds its own editing flag and removal, so a removal in progress shows on this row's button
 * alone and other rows stay usable.
 */
function MemberRow({ orgId, member }: { orgId: string; member: Member }) {
  const t = useConsoleText();
  const [editing, setEditing] = useState(false);
  // Reloads the organisation after a removal, as the owner stays on this page and the row has to
  // disappear from the list.
  const removal = useOrgChange(() => removeMember(orgId, member), texts.removed, reloadOrganization);

  async function remove() {
    // The || also passes over an empty display name, where ?? would keep it and leave the question
    // without a name.
    const title = t(texts.confirmRemoval(member.displayName || member.zumiNumber));
    // The removal is sent only once the owner has confirmed it.
    if (await confirm({ title, confirmLabel: t(texts.remove), danger: true })) removal.mutate();
  }

  // The description lists the granted keys, so a member granted a and b shows "a, b". With none
  // granted the joined text is empty and noPerms takes its place. The dialog stands beside the row
  // and not in it, and it is mounted afresh for each edit, so its draft starts from the member as
  // last loaded.
  return (
    <>
      <ListRow
        icon={User}
        title={member.displayName || `Zumi ${member.zumiNumber}`}
        description={grantedKeys(member.permissions).join(", ") || t(texts.noPerms)}
        trailing={
          <>
            <IconButton label={t(texts.editTitle)} icon={Pencil} onClick={() => setEditing(true)} />
            <IconButton
              label={t(texts.remove)}
              icon={Trash2}
              className="text-danger"
              loading={removal.isPending}
              onClick={remove}
            />
          </>
        }
      />
      {editing && (
        <OrgMemberPermissionsDialog orgId={orgId} member={member} onClose={() => setEditing(false)} />
      )}
    </>
  );
}
