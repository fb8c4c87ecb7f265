/*
 * Lets the user pick group members by search and shows those picked as chips. The parent owns the
 * list: search results and chips both go through `toggle`, which hands a new array to `onChange`
 * and leaves the old one untouched.
 */
import { X } from "lucide-react";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import type { MemberProfile } from "@/core/chat/people";
import { UserSearchPicker } from "@/core/chat/UserSearchPicker";
import { useText } from "@/core/language/useText";
import { Chip, ChipRow } from "@/ui/actions/Chip";
import { texts } from "./texts";

interface GroupMembersPickerProps {
  /** In the order picked. */
  members: MemberProfile[];
  onChange: (members: MemberProfile[]) => void;
}

export function GroupMembersPicker({ members, onChange }: GroupMembersPickerProps) {
  const t = useText();
  const selectedIds = new Set(members.map((member) => member.user_id));

  // Adds or removes by `user_id`, since a search result and a chip may be different objects for
  // one person. With A and B picked, toggling A gives [B], and toggling C gives [A, B, C], which
  // keeps the order of picking.
  function toggle(user: MemberProfile) {
    const others = members.filter((member) => member.user_id !== user.user_id);
    onChange(selectedIds.has(user.user_id) ? others : [...others, user]);
  }

  return (
    <div className="flex flex-1 flex-col gap-3">
      <p role="status" className="font-medium text-muted text-sm tabular-nums">
        {t(texts.selected(members.length))}
      </p>
      {members.length > 0 && (
        <ChipRow wrap>
          {members.map((member) => (
            <Chip
              key={member.user_id}
              aria-label={t(texts.removeMember(member.display_name))}
              onClick={() => toggle(member)}
            >
              <UserAvatar src={member.avatar_url} name={member.display_name} size="xs" className="-ml-2" />
              <span className="truncate text-fg">{member.display_name}</span>
              <X aria-hidden className="-mr-1" />
            </Chip>
          ))}
        </ChipRow>
      )}
      <UserSearchPicker multiSelect selectedIds={selectedIds} onPick={toggle} />
    </div>
  );
}
