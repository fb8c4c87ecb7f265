/*
 * Lets an owner add a member with a first set of permissions, or change those of an existing
 * member. Both dialogs keep the permissions as a record from key to boolean, edit it through the
 * same checkbox grid and close after the organisation has been reloaded. Adding starts from
 * nothing and needs a user found by number; editing starts from a draft of the member and can show
 * conflicts.
 */
import { useState } from "react";
import { ConflictNotice } from "@/core/editing/ConflictNotice";
import { useDraft } from "@/core/editing/useDraft";
import type { FoundUser } from "@/core/identity/findByNumber";
import { Checkbox } from "@/ui/forms/Checkbox";
import { words } from "../panelKit/texts";
import { useConsoleText } from "../panelKit/useConsoleText";
import { addMember, type Member, reloadOrganization, updatePermissions } from "./api";
import { OrgDialogFrame } from "./OrgDialogFrame";
import { grantedKeys, ORG_PERMISSION_GROUPS, type Permissions } from "./permissions";
import { texts } from "./texts";
import { UserByNumberField, useUserByNumber } from "./UserByNumberField";
import { useOrgChange } from "./useOrgChange";

interface MemberDialogProps {
  orgId: string;
  onClose(): void;
}

/**
 * Submitting goes through withChosen, so add.mutate runs only with a user whom the lookup has
 * found. Otherwise a toast says what is missing and nothing is sent.
 */
export function OrgMemberAddDialog({ orgId, onClose }: MemberDialogProps) {
  const user = useUserByNumber();
  // An empty record grants nothing, since only a value of true counts as ticked.
  const [permissions, setPermissions] = useState<Permissions>({});
  // onClose waits for the reload to resolve, so the list behind the dialog is up to date when it
  // appears again; a reload that rejects does not close the dialog.
  const add = useOrgChange(
    (member: FoundUser) => addMember(orgId, member, permissions),
    texts.added,
    () => reloadOrganization().then(onClose),
  );
  return (
    <OrgDialogFrame
      title={texts.addTitle}
      submitLabel={texts.add}
      busy={add.isPending}
      onSubmit={() => user.withChosen(add.mutate)}
      onClose={onClose}
    >
      <UserByNumberField label={texts.targetNumber} user={user} />
      <OrgPermissionGrid value={permissions} onChange={setPermissions} />
    </OrgDialogFrame>
  );
}

export function OrgMemberPermissionsDialog({
  orgId,
  member,
  onClose,
}: MemberDialogProps & { member: Member }) {
  const t = useConsoleText();
  const edits = useDraft(member);
  const { permissions } = edits.draft;
  // Sends the permissions as they were read along with the edited ones, so the call knows what the
  // edit was based on and not just its outcome.
  const save = useOrgChange(
    () => updatePermissions(orgId, member.userId, permissions, edits.read.permissions),
    words.updated,
    () => reloadOrganization().then(onClose),
  );
  return (
    <OrgDialogFrame
      title={texts.editTitle}
      description={member.displayName || member.zumiNumber}
      submitLabel={words.save}
      busy={save.isPending}
      onSubmit={() => save.mutate()}
      onClose={onClose}
    >
      <ConflictNotice
        draft={edits}
        labels={{ permissions: t(texts.permissions) }}
        values={{ permissions: grantedKeys(edits.conflicts.permissions ?? {}).join(", ") }}
      />
      <OrgPermissionGrid value={permissions} onChange={(next) => edits.edit({ permissions: next })} />
    </OrgDialogFrame>
  );
}

/**
 * Keeps no state of its own: each tick hands the parent a whole new record with one key changed.
 * From { a: true }, ticking b gives { a: true, b: true }, and then unticking a gives { a: false,
 * b: true }. An unticked key therefore stays in the record as false, and the strict comparison
 * with true makes it look the same as a key that was never there.
 */
function OrgPermissionGrid({ value, onChange }: { value: Permissions; onChange(next: Permissions): void }) {
  const t = useConsoleText();
  return (
    <fieldset className="min-w-0 space-y-2">
      <legend className="font-medium text-muted text-sm">{t(texts.permissions)}</legend>
      {ORG_PERMISSION_GROUPS.map(({ title, permissions }) => (
        <div key={title.en} className="grid grid-cols-2 gap-x-2 rounded-control bg-fill px-3 pt-2.5 pb-1">
          <p className="col-span-2 font-semibold text-muted text-xs">{t(title)}</p>
          {permissions.map(({ key, ...label }) => (
            <Checkbox
              key={key}
              label={<span className="text-sm">{t(label)}</span>}
              description={<span className="font-mono text-2xs">{key}</span>}
              checked={value[key] === true}
              onCheckedChange={(granted) => onChange({ ...value, [key]: granted })}
            />
          ))}
        </div>
      ))}
    </fieldset>
  );
}
