import { Phone } from "lucide-react";
import { MyAIAvatar } from "@/core/avatar/MyAIAvatar";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import type { MemberProfile } from "@/core/chat/people";
import { useText } from "@/core/language/useText";
import { PersonCard } from "@/core/personCard/PersonCard";
import { useDirectChat } from "@/core/personCard/useDirectChat";
import { Button } from "@/ui/actions/Button";
import { MY_AI_ID } from "../openChat";
import { texts } from "./texts";

interface ProfileCardProps {
  profileUser: MemberProfile;
  me: string;
  inGroup: boolean;
  onClose: () => void;
  /** Tells whether a call has started. */
  onCall: (profile: MemberProfile) => boolean;
}

export function ProfileCard({ profileUser, me, inGroup, onClose, onCall }: ProfileCardProps) {
  const t = useText();
  const { user_id, display_name, avatar_url, zumi_number } = profileUser;
  const { opening, openChat } = useDirectChat(user_id);
  const isMyAI = user_id === MY_AI_ID;
  const isSomebodyElse = !isMyAI && user_id !== me;
  return (
    <PersonCard
      name={display_name}
      picture={
        isMyAI ? <MyAIAvatar size="2xl" /> : <UserAvatar size="2xl" src={avatar_url} name={display_name} />
      }
      target={isSomebodyElse ? { targetUserId: user_id } : null}
      onClose={onClose}
      footer={
        isSomebodyElse && (
          <>
            <Button variant="secondary" icon={Phone} onClick={() => onCall(profileUser) && onClose()}>
              {t(texts.call)}
            </Button>
            {/* In a group, what is then written to this person must not reach all the others. */}
            <Button loading={opening} onClick={inGroup ? openChat : onClose}>
              {t(texts.continueChat)}
            </Button>
          </>
        )
      }
    >
      <p className="text-muted text-sm tabular-nums">
        {zumi_number ? `Zumi: ${zumi_number}` : t(texts.user)}
      </p>
      {isMyAI && <p className="text-muted text-sm">{t(texts.assistant)}</p>}
    </PersonCard>
  );
}
