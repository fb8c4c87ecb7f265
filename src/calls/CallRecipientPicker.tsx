/*
 * Lists people in a bottom sheet and reports the one who is tapped. It keeps no state and fetches
 * nothing: the owner supplies the members, holds `open` and acts on the pick.
 */
import { Phone } from "lucide-react";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import type { MemberProfile } from "@/core/chat/people";
import { useText } from "@/core/language/useText";
import { ListRow } from "@/ui/content/ListRow";
import { BottomSheet } from "@/ui/overlays/BottomSheet";

const TITLE = { en: "Choose call recipient", zh: "选择通话对象" };

interface CallRecipientPickerProps {
  open: boolean;
  /**
   * Shown as given, in this order, with no further filter. Each `user_id` must occur once, as it
   * is the key of the row.
   */
  callableMembers: MemberProfile[];
  /**
   * Wired straight to the sheet's `onOpenChange`, so it runs on whatever change the sheet reports.
   */
  onClose: () => void;
  /** The sheet stays open until its owner closes it. */
  onPick: (member: MemberProfile) => void;
}

export function CallRecipientPicker({ open, callableMembers, onClose, onPick }: CallRecipientPickerProps) {
  const t = useText();
  return (
    <BottomSheet bleed open={open} onOpenChange={onClose} title={t(TITLE)} className="max-h-[70dvh]!">
      {callableMembers.map((member) => (
        <ListRow
          key={member.user_id}
          truncate
          className="rounded-control"
          leading={<UserAvatar src={member.avatar_url} name={member.display_name || "?"} />}
          title={member.display_name}
          description={<span className="font-mono text-xs">Zumi: {member.zumi_number}</span>}
          value={<Phone aria-hidden className="size-4.5 text-success" />}
          onClick={() => onPick(member)}
        />
      ))}
    </BottomSheet>
  );
}
