/*
 * Draws the assistant's home page: avatar, subtitle, points, the voice clone entry, two large
 * buttons and the ask box. The draft and its sending come from useHomeQuestion, the opening of a
 * video task from useVideoTask, and the sign-in state from the companion's context. That sign-in
 * state also sets the longest text for the ask box and the padding at the bottom. The call button
 * hands its click straight to gestureMicStore.
 */
import { useQuery } from "@tanstack/react-query";
import { clsx } from "clsx";
import { AudioLines, Clapperboard, LoaderCircle, type LucideIcon } from "lucide-react";
import { useEffect } from "react";
import { useVideoTask } from "@/core/chat/useVideoTask";
import { useText } from "@/core/language/useText";
import { firstScreenShown } from "@/core/shell/firstScreen";
import { gestureMicStore } from "@/core/voice/gestureMic";
import { CardButton } from "@/ui/content/Card";
import { LONGEST, LONGEST_COMPANION_TURN } from "../../../supabase/functions/_shared/catalogues/textLimits";
import { AskBox } from "../companion/AskBox";
import { useMyAICompanion } from "../companion/MyAICompanionProvider";
import { VoiceCloneCta } from "../voiceClone/VoiceCloneCta";
import { subtitleQuery } from "./api";
import { HomeAvatar } from "./HomeAvatar";
import { PointsPill } from "./PointsPill";
import { texts } from "./texts";
import { useHomeQuestion } from "./useHomeQuestion";

/** The assistant's front door. */
export default function HomePage() {
  const t = useText();
  const { auth, wake } = useMyAICompanion();
  const { draft, setDraft, sending, handleSendToMessages } = useHomeQuestion();
  const video = useVideoTask(t(texts.signIn), t(texts.openFailed));
  // There is no data while loading or after a failed first read, and subtitleQuery yields null
  // when the configuration has no such row. The built-in subtitle is shown in these cases.
  const subtitle = useQuery(subtitleQuery);
  // Both conditions are needed: before authReady, a user whose sign-in state is not yet known
  // would pass for a guest.
  const isGuest = auth.authReady && !auth.isLoggedIn;

  useEffect(() => {
    // The companion is woken only once the first screen has been shown, and not from here for a
    // signed-in user.
    if (isGuest) void firstScreenShown.then(wake);
  }, [isGuest, wake]);

  return (
    <div className="flex min-h-0 flex-1 flex-col overflow-y-auto overflow-x-hidden bg-aurora">
      <div
        className={clsx(
          "m-auto flex w-full max-w-narrow animate-fade-in flex-col items-center px-5 pt-9 short:pt-4",
          isGuest ? "pb-2" : "pb-clear-6",
        )}
      >
        <HomeAvatar />
        <h1 className="mt-6 short:mt-3 text-brand text-display">My AI</h1>
        <p className="mt-0.5 mb-4 short:mb-2 text-center text-muted">{t(subtitle.data ?? texts.subtitle)}</p>
        <PointsPill />

        <div className="mt-6 short:mt-3 flex w-full flex-col gap-3">
          <VoiceCloneCta />
          <div className="grid grid-cols-2 gap-3">
            <Feature
              main
              icon={AudioLines}
              name="AI Call"
              line={t(texts.callLine)}
              onClick={gestureMicStore.openWithGestureMic}
            />
            <Feature
              icon={Clapperboard}
              name="Video"
              line={t(texts.videoLine)}
              busy={video.isOpening}
              onClick={video.openVideoTask}
            />
          </div>
          <AskBox
            value={draft}
            onValueChange={setDraft}
            onSend={handleSendToMessages}
            busy={sending}
            longest={auth.isLoggedIn ? LONGEST.chat_messages.content : LONGEST_COMPANION_TURN}
            placeholder={t(texts.ask)}
          />
        </div>
      </div>
    </div>
  );
}

interface FeatureProps {
  icon: LucideIcon;
  name: string;
  line: string;
  /**
   * Gives the card the brand look. Without it, the card uses the accent variant and its second
   * line is muted.
   */
  main?: boolean;
  /**
   * Swaps the icon for a spinner and sets aria-busy. The button is not disabled by it, and onClick
   * stays attached.
   */
  busy?: boolean;
  onClick: () => void;
}

function Feature({ icon, name, line, main, busy, onClick }: FeatureProps) {
  const Icon = busy ? LoaderCircle : icon;
  return (
    <CardButton
      aria-busy={busy}
      variant={main ? "brand" : "accent"}
      className="flex flex-col gap-2 short:gap-1 short:py-2.5"
      onClick={onClick}
    >
      <span className="flex flex-wrap items-center gap-x-2.5 gap-y-1 text-title">
        <span
          className={clsx(
            "flex size-9 shrink-0 items-center justify-center rounded-full",
            main ? "bg-white/20" : "bg-accent-soft text-accent",
          )}
        >
          <Icon aria-hidden className={clsx("size-4.5", busy && "animate-spin")} />
        </span>
        {name}
      </span>
      <span className={clsx("text-balance text-xs", !main && "text-muted")}>{line}</span>
    </CardButton>
  );
}
