import { Phone } from "lucide-react";
import { MyAIAvatar } from "@/core/avatar/MyAIAvatar";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import type { MemberProfile } from "@/core/chat/people";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Dialog } from "@/ui/overlays/Dialog";
import { MY_AI_ID } from "../openChat";
import { texts } from "./texts";

interface ProfileCardProps {
  profileUser: MemberProfile;
  me: string;
  onClose: () => void;
  /** Tells whether a call has started. */
  onCall: (profile: MemberProfile) => boolean;
}

export function ProfileCard({ profileUser, me, onClose, onCall }: ProfileCardProps) {
  const t = useText();
  const { user_id, display_name, avatar_url, zumi_number } = profileUser;
  const isMyAI = user_id === MY_AI_ID;
  return (
    <Dialog
      open
      size="sm"
      onOpenChange={onClose}
      title={<span className="sr-only">{display_name}</span>}
      footer={
        !isMyAI &&
        user_id !== me && (
          <>
            <Button variant="secondary" icon={Phone} onClick={() => onCall(profileUser) && onClose()}>
              {t(texts.call)}
            </Button>
            <Button onClick={onClose}>{t(texts.continueChat)}</Button>
          </>
        )
      }
    >
      <div className="flex flex-col items-center gap-1 pb-2 text-center">
        {isMyAI ? <MyAIAvatar size="2xl" /> : <UserAvatar size="2xl" src={avatar_url} name={display_name} />}
        <p className="wrap-anywhere mt-3 text-headline">{display_name}</p>
        <p className="text-muted text-sm tabular-nums">
          {zumi_number ? `Zumi: ${zumi_number}` : t(texts.user)}
        </p>
        {isMyAI && <p className="text-muted text-sm">{t(texts.assistant)}</p>}
      </div>
    </Dialog>
  );
}
