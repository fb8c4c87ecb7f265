import { Sparkles } from "lucide-react";
import { useText } from "@/core/language/useText";
import { EmptyState } from "@/ui/EmptyState";
import { Page } from "@/ui/Page";
import { type AIThread, aiThreadBadge } from "./aiThread";
import { texts } from "./texts";

interface ThreadScreenProps {
  thread: AIThread;
  /** What the thread is to send first, as the user's own message. */
  initialMessage: string | null;
  onInitialMessageConsumed: () => void;
  close: () => void;
}

/** The place for `AIVoiceOverlay` (a "voice_chat" thread) and `AvatarChatPanel` (any other). */
export function ThreadScreen({ thread, close }: ThreadScreenProps) {
  const t = useText("zhOnly");
  return (
    <Page title={thread.title} subtitle={t(aiThreadBadge(thread.type))} back={close}>
      <EmptyState icon={Sparkles} title={t(texts.comingSoon)} />
    </Page>
  );
}
