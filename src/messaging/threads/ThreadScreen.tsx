import { useQuery } from "@tanstack/react-query";
import { AvatarChatPanel } from "@/assistant/avatarChat/AvatarChatPanel";
import { ownAvatarQuery } from "@/assistant/avatarChat/api";
import { AIVoiceOverlay } from "@/assistant/voiceChat/AIVoiceOverlay";
import { useAuthReady } from "@/core/auth/session";
import { useLanguage } from "@/core/language/LanguageProvider";
import { useText } from "@/core/language/useText";
import { LoadingState } from "@/ui/frame/LoadingState";
import { type AIThread, aiThreadBadge } from "./aiThread";

interface ThreadScreenProps {
  thread: AIThread;
  isTapped: boolean;
  proposal: string | null;
  onProposalTaken: () => void;
  opening: string | null;
  close: () => void;
}

export default function ThreadScreen({
  thread,
  isTapped,
  proposal,
  onProposalTaken,
  opening,
  close,
}: ThreadScreenProps) {
  const t = useText();
  const { lang } = useLanguage();
  const { user } = useAuthReady();
  const ownAvatar = useQuery(ownAvatarQuery(user?.id));

  if (thread.type === "voice_chat")
    return (
      <AIVoiceOverlay
        mode="voice_chat"
        avatarName="My AI"
        avatarEmoji="✨"
        waits={!isTapped}
        onClose={close}
      />
    );
  // What is sent must reach the right persona.
  if (ownAvatar.isLoading && !ownAvatar.isFetched) return <LoadingState />;

  const ofContestant = thread.type === "contestant_ai";
  return (
    <AvatarChatPanel
      avatarId={(ofContestant ? thread.contestant_id : ownAvatar.data?.id) ?? "fallback"}
      avatarName={thread.title}
      avatarEmoji={ofContestant ? "🌟" : "☯"}
      badgeLabel={t(aiThreadBadge(thread.type))}
      isCn={lang === "zh"}
      autoGreet={ofContestant}
      contestantId={thread.contestant_id}
      conversationId={thread.id}
      useMyAvatar={thread.type === "my_ai"}
      proposal={proposal}
      onProposalTaken={onProposalTaken}
      opening={opening}
      onClose={close}
    />
  );
}
