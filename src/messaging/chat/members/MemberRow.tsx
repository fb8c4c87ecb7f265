import type { ReactNode } from "react";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import type { MemberProfile } from "@/core/chat/people";
import { ListRow } from "@/ui/content/ListRow";

interface MemberRowProps {
  member: MemberProfile;
  nameSuffix?: string;
  action?: ReactNode;
  onClick?: () => void;
}

export function MemberRow({ member, nameSuffix = "", action, onClick }: MemberRowProps) {
  return (
    <li>
      <ListRow
        truncate
        leading={<UserAvatar src={member.avatar_url} name={member.display_name} />}
        title={member.display_name + nameSuffix}
        description={member.zumi_number && <span className="tabular-nums">Zumi: {member.zumi_number}</span>}
        trailing={action}
        onClick={onClick}
      />
    </li>
  );
}
