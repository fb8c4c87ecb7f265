import { LogOut, UserMinus, UserPlus } from "lucide-react";
import type { MemberProfile } from "@/core/chat/people";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { IconButton } from "@/ui/actions/IconButton";
import { ListRow } from "@/ui/content/ListRow";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import type { OpenChat } from "../openChat";
import { MemberRow } from "./MemberRow";
import { texts } from "./texts";

interface ChatMembersSheetProps {
  open: boolean;
  chat: OpenChat;
  onClose: () => void;
  onShowInvite: () => void;
  onPickProfile: (member: MemberProfile) => void;
  onRemoveMember: (member: MemberProfile) => void;
  onLeave: () => void;
}

export function ChatMembersSheet({ open, chat, onClose, ...actions }: ChatMembersSheetProps) {
  const t = useText();
  const { conv, members, me, isMyAI, isGroup } = chat;
  return (
    <BottomSheet
      bleed
      open={open}
      onOpenChange={onClose}
      title={t(texts.members(members.length))}
      description={conv.description}
      className="max-h-[70dvh]!"
      footer={
        isGroup && (
          <Button block variant="danger-soft" icon={LogOut} onClick={actions.onLeave}>
            {t(texts.leaveGroup)}
          </Button>
        )
      }
    >
      <ul className="px-1">
        {!isMyAI && (
          <li>
            <ListRow icon={UserPlus} title={t(texts.add)} onClick={actions.onShowInvite} />
          </li>
        )}
        {members.map((member) => (
          <MemberRow
            key={member.user_id}
            member={member}
            nameSuffix={member.user_id === me ? t(texts.me) : undefined}
            onClick={() => {
              onClose();
              actions.onPickProfile(member);
            }}
            action={
              isGroup &&
              member.user_id !== me && (
                <IconButton
                  label={t(texts.remove)}
                  icon={UserMinus}
                  onClick={() => actions.onRemoveMember(member)}
                />
              )
            }
          />
        ))}
      </ul>
    </BottomSheet>
  );
}
