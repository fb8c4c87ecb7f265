/*
 * Shows one conversation with a persona and switches between its message list and a voice call.
 * `useAvatarChat` owns the entries and the asking, `useReplyAudio` owns the sound, and this
 * component joins them by passing a `playReply` that stays silent during a call. What the user
 * says in a call is only counted here, not listed, and adds to the messages that unlock the vote.
 * The history must have been taken before a proposal can be sent.
 */
import { Phone, Volume2, VolumeX } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import { LogoMark } from "@/core/brand/Logo";
import { MessageScroller } from "@/core/chat/history/MessageScroller";
import { OlderMessages } from "@/core/chat/history/OlderMessages";
import { langCodeOf } from "@/core/language/text";
import { isMicUnsupportedBrowser } from "@/platform/microphone/capture";
import { acquireMicGrant } from "@/platform/microphone/micGrant";
import { Button } from "@/ui/actions/Button";
import { IconButton } from "@/ui/actions/IconButton";
import { Badge } from "@/ui/content/Badge";
import { Card } from "@/ui/content/Card";
import { ErrorState } from "@/ui/frame/ErrorState";
import { LoadingState } from "@/ui/frame/LoadingState";
import { PageHeader } from "@/ui/frame/PageHeader";
import { ToastShelf } from "@/ui/overlays/ToastShelf";
import { ChatBubble } from "../bubble/ChatBubble";
import { TypingBubble } from "../bubble/TypingBubble";
import { IntentResultBubble } from "../intents/IntentResultBubble";
import { AIVoiceOverlay } from "../voiceChat/AIVoiceOverlay";
import { ReplyControls } from "./ReplyControls";
import { MIC_UNSUPPORTED, texts } from "./texts";
import { useAvatarChat } from "./useAvatarChat";
import { useReplyAudio } from "./useReplyAudio";

/**
 * Written messages and spoken turns count together, so one message and one turn in a call are
 * enough.
 */
const MESSAGES_BEFORE_VOTE = 2;

/**
 * Callbacks and identity come from the owner; the panel holds only what belongs to the open
 * conversation, such as the call state and the entries.
 */
interface AvatarChatPanelProps {
  avatarId: string;
  avatarName: string;
  avatarImage?: string | null;
  avatarEmoji?: string;
  badgeLabel?: string;
  onClose: () => void;
  /**
   * True when omitted. Even then the persona greets only if the list is empty once the history and
   * the opening are in.
   */
  autoGreet?: boolean;
  isCn?: boolean;
  /**
   * Without it the vote button does not appear, however many messages there are.
   */
  onVote?: () => void;
  /**
   * When set, calls run in contestant mode and the microphone is requested before the overlay
   * opens.
   */
  contestantId?: string | null;
  /** The AI thread that keeps the conversation; without one, nothing is loaded or saved. */
  conversationId?: string | null;
  /** My AI answers, and requests go through the intent dispatcher first. */
  useMyAvatar?: boolean;
  /** A text that its user may send, or not. */
  proposal?: string | null;
  /**
   * Called both when the proposal is sent and when it is discarded. The panel keeps no copy, so
   * the card stays until the owner clears `proposal`.
   */
  onProposalTaken?: () => void;
  /** What the persona says first. */
  opening?: string | null;
}

/** A conversation with an AI persona. It has no text field: it goes on by voice. */
export function AvatarChatPanel(props: AvatarChatPanelProps) {
  // The key remounts everything for another conversation. `useAvatarChat` creates its entries once
  // per mount, so without the key the old thread's messages would stay on screen.
  return <Conversation key={props.conversationId} {...props} />;
}

function Conversation({
  avatarName,
  avatarImage,
  avatarEmoji,
  badgeLabel = "AI Avatar",
  onClose,
  autoGreet = true,
  isCn,
  onVote,
  contestantId,
  conversationId = null,
  useMyAvatar = false,
  proposal,
  onProposalTaken,
  ...options
}: AvatarChatPanelProps) {
  const lang = langCodeOf(isCn === true);
  // Entries, counters and audio state live in this component, which stays mounted during a call,
  // so they are still there when the overlay closes.
  const [calling, setCalling] = useState(false);
  const [spokenTurns, setSpokenTurns] = useState(0);
  const audio = useReplyAudio(lang);
  const chat = useAvatarChat({
    ...options,
    conversationId,
    useMyAvatar,
    autoGreet,
    lang,
    // A reply that arrives during a call is not played over it. Its audio stays on the entry and
    // can still be started by hand afterwards.
    playReply: (entryId, base64) => calling || audio.playReply(entryId, base64),
  });
  const { entries, busy, history } = chat;
  const persona = { avatarUrl: avatarImage, avatarLabel: avatarEmoji ?? avatarName };
  // User messages loaded from the history count too. For example, one listed user message plus one
  // spoken turn gives 1 + 1 = 2, which reaches the threshold.
  const mayVote = entries.filter(({ role }) => role === "user").length + spokenTurns >= MESSAGES_BEFORE_VOTE;

  // For a contestant the browser is checked and the microphone acquired first, so an unsupported
  // browser ends in a toast with no overlay. Other calls go straight to the overlay.
  async function call() {
    if (contestantId) {
      if (isMicUnsupportedBrowser()) return void toast.error(MIC_UNSUPPORTED);
      await acquireMicGrant();
    }
    // Opening the overlay does not unmount this component, so the cleanup in `useReplyAudio` does
    // not run and a playing reply has to be stopped here.
    audio.stop();
    setCalling(true);
  }

  // The owner is told at once, without waiting for the answer, so the card can go while the reply
  // is still being fetched.
  function sendProposal() {
    if (proposal) void chat.ask(proposal);
    onProposalTaken?.();
  }

  // This return has to stay below the hooks above, since React needs the same hooks in each
  // render.
  if (calling) {
    // The mode rests on the exact name "My AI", not on `useMyAvatar`; a contestant id overrides
    // both outcomes.
    const ownMode = avatarName === "My AI" ? "smart_call" : "translate";
    return (
      <AIVoiceOverlay
        mode={contestantId ? "contestant" : ownMode}
        avatarName={avatarName}
        avatarEmoji={avatarEmoji}
        onUserTurn={() => setSpokenTurns((turns) => turns + 1)}
        onClose={() => setCalling(false)}
      />
    );
  }

  // A proposal takes the footer's place from the vote button. Its send button waits for the
  // history, because taking the history replaces the whole list and a message asked earlier would
  // vanish from it. With neither a proposal nor a permitted vote the value is falsy and the footer
  // bar is left out.
  const footer = proposal ? (
    <Card padding="sm" className="flex flex-col gap-3">
      <p className="text-muted text-xs">{texts.fromLink[lang]}</p>
      <p className="max-h-40 overflow-y-auto whitespace-pre-wrap break-words">{proposal}</p>
      <div className="flex justify-end gap-2">
        <Button variant="secondary" onClick={onProposalTaken}>
          {texts.discard[lang]}
        </Button>
        <Button loading={busy} disabled={history !== "shown"} onClick={sendProposal}>
          {texts.send[lang]}
        </Button>
      </div>
    </Card>
  ) : (
    onVote &&
    mayVote && (
      <Button block variant="brand" onClick={onVote}>
        🗳️ {texts.support(avatarName)[lang]}
      </Button>
    )
  );

  // The three history states exclude each other: loading, failed with a retry, or shown. The empty
  // greeting screen also requires that nothing is in progress, so the typing bubble can appear in
  // a list that has no entries yet.
  return (
    <div className="flex h-full min-h-0 min-w-0 flex-1 flex-col bg-canvas pt-safe">
      <PageHeader
        onBack={onClose}
        leading={<UserAvatar src={avatarImage} name={persona.avatarLabel} />}
        title={
          <span className="flex items-center gap-2">
            <span className="truncate">{avatarName}</span>
            <Badge variant="accent">{badgeLabel}</Badge>
          </span>
        }
        subtitle={
          <span className="flex items-center gap-1.5">
            <span className="size-1.5 animate-pulse rounded-full bg-success" />
            {texts.online[lang]}
          </span>
        }
        actions={
          <>
            <IconButton label={texts.call[lang]} icon={Phone} className="text-accent" onClick={call} />
            <IconButton
              label={(audio.muted ? texts.unmute : texts.mute)[lang]}
              icon={audio.muted ? VolumeX : Volume2}
              onClick={audio.toggleMute}
            />
          </>
        }
        className="border-b"
      />
      <ToastShelf atTop />
      {history === "loading" && <LoadingState />}
      {history === "failed" && <ErrorState title={texts.historyFailed[lang]} onRetry={chat.retry} />}
      {history === "shown" && (
        <MessageScroller
          label={texts.messages[lang]}
          messages={entries}
          endsWithOwn={entries.at(-1)?.role === "user"}
        >
          {entries.length === 0 && !busy ? (
            <div className="m-auto flex flex-col items-center gap-4 p-4 text-center text-muted">
              {avatarImage ? (
                <UserAvatar src={avatarImage} name={avatarName} size="xl" />
              ) : (
                <LogoMark size={64} />
              )}
              <p>{texts.startChatting(avatarName)[lang]}</p>
            </div>
          ) : (
            <div className="mx-auto flex w-full max-w-page shrink-0 flex-col gap-4 p-4">
              <OlderMessages past={chat.past} />
              {entries.map((entry) => (
                <div key={entry.id}>
                  <ChatBubble role={entry.role} content={entry.content} {...persona}>
                    {entry.intent && (
                      <IntentResultBubble
                        result={entry.intent}
                        conversationId={conversationId ?? undefined}
                        onResult={chat.say}
                        onUserText={chat.ask}
                      />
                    )}
                  </ChatBubble>
                  {entry.role !== "user" && <ReplyControls entry={entry} audio={audio} lang={lang} />}
                </div>
              ))}
              {busy && <TypingBubble label={texts.typing[lang]} {...persona} />}
            </div>
          )}
        </MessageScroller>
      )}
      {footer && (
        <div className="shrink-0 border-t">
          <div className="mx-auto w-full max-w-page pt-3 pr-clear-4 pb-safe-3 pl-4">{footer}</div>
        </div>
      )}
    </div>
  );
}
