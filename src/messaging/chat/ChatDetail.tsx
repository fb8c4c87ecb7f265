/*
 * Lays out one loaded conversation: heading, task bar, banners, message list, footer and the
 * sheets above them. The store and the chat come in as props, and local state holds just which
 * sheet and which profile are open. A single handleSend serves the footer, the list and
 * useHandOver, and what it stores goes into the store's timeline, not into state here. A closed
 * chat gets a plainer heading and loses its member sheets. While a call has a screen, that screen
 * replaces the whole layout, so the hooks stand above that early return.
 */
import { useCallback, useState } from "react";
import { toast } from "sonner";
import { useObservable } from "@/core/async/useObservable";
import { explainFailure } from "@/core/backend/explainFailure";
import type { ChatConversation } from "@/core/chat/conversations";
import { openMyAIChat } from "@/core/chat/myAIChat";
import { chatPath } from "@/core/chat/paths";
import type { MemberProfile } from "@/core/chat/people";
import { FEEDBACK_CENTER_NUMBER } from "@/core/identity/zumiNumber";
import { useText } from "@/core/language/useText";
import { useHandedOverDecks } from "@/studio/decks/useHandedOverDecks";
import { ChatTaskBar } from "@/studio/tasks/ChatTaskBar";
import { TaskHistoryDialog } from "@/studio/tasks/TaskHistoryDialog";
import { TaskPanels } from "@/studio/tasks/TaskPanels";
import { useCloseTask } from "@/studio/tasks/useCloseTask";
import { useNavigate } from "@/ui/frame/useNavigate";
import { ToastShelf } from "@/ui/overlays/ToastShelf";
import { AIAssistToggleButton } from "../assist/AIAssistToggleButton";
import { useAIAssistToggle } from "../assist/useAIAssistToggle";
import { useChatSend } from "../send/useChatSend";
import { useChatCalls } from "./actions/useChatCalls";
import { ChatFooter } from "./ChatFooter";
import { clearHistory } from "./clearHistory";
import { FeedbackFooter } from "./FeedbackFooter";
import { BlockedBanner } from "./header/BlockedBanner";
import { BurnBanner } from "./header/BurnBanner";
import { ChatHeader } from "./header/ChatHeader";
import { ChatHeading } from "./header/ChatHeading";
import { ChatBody } from "./list/ChatBody";
import { AddPeopleSheet } from "./members/AddPeopleSheet";
import { ChatMembersSheet } from "./members/ChatMembersSheet";
import { inviteMember, leaveGroup, removeMember } from "./members/membership";
import { ProfileCard } from "./members/ProfileCard";
import { useAsyncTaskNotifier } from "./notifier/useAsyncTaskNotifier";
import { chatTitle, myAIProfile, type OpenChat } from "./openChat";
import { postCardResult } from "./postCardResult";
import { texts } from "./texts";
import type { ChatStore } from "./timeline/chatStore";
import type { ChatSwitches } from "./useChatSwitches";
import { useHandOver } from "./useHandOver";
import { useMuteSwitch } from "./useMuteSwitch";
import { useTranslateSwitch } from "./useTranslateSwitch";

interface ChatDetailProps {
  store: ChatStore;
  chat: OpenChat;
  /**
   * Its burnMode is the raw switch. Children and useChatSend must get the masked local burnMode
   * instead, or texts to My AI would be sent as burning ones.
   */
  switches: ChatSwitches;
  onBack: () => void;
}

/** The screen of one loaded conversation. Only the list follows the messages, so the rest is not redrawn. */
export function ChatDetail({ store, chat, switches, onBack }: ChatDetailProps) {
  const t = useText();
  const navigate = useNavigate();
  // Not masked like burnMode: the list gets these ids whether or not the switch is on at the
  // moment.
  const { burnedIds } = switches;
  // The switch carries over from another chat, and My AI keeps what it is told.
  const burnMode = switches.burnMode && !chat.isMyAI;
  // Translation, mute and AI assist are asked for by conversation id, unlike burn mode, which the
  // route holds.
  const { translateOn, toggleTranslate } = useTranslateSwitch(chat.conv.id);
  const { muted, toggleMute } = useMuteSwitch(chat.conv.id);
  const { aiAssistOn, toggleAIAssist } = useAIAssistToggle(chat.conv.id);
  // One value for three overlays, so opening one closes another: inviting from the members sheet
  // replaces it with "addPeople". Null means that none is open.
  const [sheet, setSheet] = useState<"members" | "addPeople" | "taskHistory" | null>(null);
  // Kept apart from `sheet`, so that a profile picked in the members sheet opens without closing
  // that sheet.
  const [profileUser, setProfileUser] = useState<MemberProfile | null>(null);
  // Once true, it swaps the header for a bare heading, turns AI assist off in the footer and holds
  // the members and invitation sheets shut even if `sheet` still names them. The task history can
  // still be opened.
  const isClosed = useObservable(store.isClosed);
  const isBehind = useObservable(store.isBehind);
  // The header, the footer and the profile card all start calls through this one object, so they
  // share the call screen and the dialogs drawn below.
  const calls = useChatCalls(chat);
  useAsyncTaskNotifier(chat.me);
  // A hook may not be called conditionally, so null stands for "not a My AI chat" in its argument.
  useHandedOverDecks(chat.isMyAI ? chat.conv.id : null, chat.me);
  // New messages reach the timeline through onStored, and those that change afterwards through
  // onGrown. Two more hooks are called inside this argument, so the object has to be built on
  // every render and before any early return.
  const { handleSend, aiThinking } = useChatSend({
    conv: chat.conv,
    chatName: chatTitle(chat, t),
    me: chat.me,
    burnMode,
    reads: useObservable(store.reads),
    clearBefore: store.timeline.clearBefore,
    onStored: store.timeline.insert,
    onGrown: store.timeline.update,
    onLeaveTask: useCloseTask({ alwaysAsks: true }),
  });
  // Has to follow useChatSend, whose handleSend it takes. Whatever it sends goes the same way as a
  // typed text, burn mode included.
  useHandOver(chat.conv.id, chat.me, handleSend);

  // Keeps its identity until `chat` changes, so a redraw of this screen does not by itself hand
  // ChatBody a new function.
  const showMyAIProfile = useCallback(() => setProfileUser(myAIProfile(chat)), [chat]);

  // Depends on the store alone, so it even outlasts a new `chat` object for the same store.
  const storeCardResult = useCallback((text: string) => postCardResult(store, text), [store]);

  // My AI is tested first, because its profile is built by myAIProfile and not taken from
  // directPeer. In a direct chat without a peer the profile becomes null, and no card opens.
  function showWhoIsHere() {
    if (chat.isMyAI) showMyAIProfile();
    else if (chat.isGroup) setSheet("members");
    else setProfileUser(chat.directPeer ?? null);
  }

  function showAssistant() {
    // The move to the other chat is left to openMyAIChat, which gets `navigate` for it. A failure
    // ends here as a toast, not as an unhandled rejection.
    openMyAIChat(navigate).catch((error: Error) =>
      toast.error(t(texts.openFailed), { description: explainFailure(error) }),
    );
  }

  // The conversation that comes back need not be this one. If its id is the current one, closing
  // the sheet is enough; with another id the screen also moves there.
  function showJoined({ id }: ChatConversation) {
    setSheet(null);
    if (id !== chat.conv.id) navigate(chatPath(id));
  }

  // Used by the header and the members sheet alike. A falsy answer from leaveGroup keeps the user
  // here. Otherwise the history entry is replaced, so that Back does not return to the group just
  // left.
  async function leave() {
    if (await leaveGroup(store)) navigate("/home/messages", { replace: true });
  }

  // Messages that arrive during a call must not burn unseen behind it.
  if (calls.callScreen) return calls.callScreen;

  // None of this is mounted during a call, but the component itself stays, and so do `sheet` and
  // `profileUser`: a sheet that was open before the call is open again after it.
  return (
    <div className="flex h-full min-h-0 min-w-0 flex-1 flex-col bg-canvas pt-safe">
      {isClosed ? (
        <ChatHeading
          type={chat.isGroup ? "group" : "direct"}
          title={chatTitle(chat, t)}
          pictureUrl={chat.isGroup ? chat.conv.avatar_url : chat.directPeer?.avatar_url}
          onBack={onBack}
        />
      ) : (
        <ChatHeader
          chat={chat}
          burnMode={burnMode}
          isBehind={isBehind}
          muted={muted}
          translateOn={translateOn}
          assistToggle={<AIAssistToggleButton compact on={aiAssistOn} onClick={toggleAIAssist} />}
          onBack={onBack}
          onTitleClick={showWhoIsHere}
          onToggleBurn={switches.toggleBurn}
          onAICall={calls.callMyAI}
          onShowInvite={() => setSheet("addPeople")}
          onShowAIAssistant={showAssistant}
          onToggleTranslate={toggleTranslate}
          onShowMembers={() => setSheet("members")}
          onToggleMute={toggleMute}
          onShowTaskHistory={() => setSheet("taskHistory")}
          onClearMessages={() => clearHistory(store)}
          onLeaveGroup={leave}
        />
      )}
      <ChatTaskBar onShowHistory={() => setSheet("taskHistory")} />
      <TaskPanels />
      {chat.directPeer && !chat.isMyAI && (
        <BlockedBanner peerId={chat.directPeer.user_id} onShowProfile={showWhoIsHere} />
      )}
      {burnMode && <BurnBanner />}
      <ToastShelf atTop />
      <ChatBody
        store={store}
        chat={chat}
        burnedIds={burnedIds}
        translateOn={translateOn}
        aiThinking={aiThinking}
        onBurned={switches.markBurned}
        onOpenBurning={switches.openBurning}
        onAvatarClick={setProfileUser}
        onAIAvatarClick={showMyAIProfile}
        onCardResult={storeCardResult}
        onUserText={handleSend}
      />
      {chat.directPeer?.zumi_number === FEEDBACK_CENTER_NUMBER ? (
        <FeedbackFooter />
      ) : (
        <ChatFooter
          timeline={store.timeline}
          chat={chat}
          burnMode={burnMode}
          aiAssistOn={aiAssistOn && !isClosed}
          isClosed={isClosed}
          handleSend={handleSend}
          onCall={calls.runAction}
        />
      )}

      <ChatMembersSheet
        open={sheet === "members" && !isClosed}
        chat={chat}
        onClose={() => setSheet(null)}
        onShowInvite={() => setSheet("addPeople")}
        onPickProfile={setProfileUser}
        onRemoveMember={(member) => removeMember(store, member)}
        onLeave={leave}
      />
      <AddPeopleSheet
        open={sheet === "addPeople" && !isClosed}
        members={chat.members}
        onClose={() => setSheet(null)}
        onInvite={(candidate) => inviteMember(store, candidate)}
        onJoined={showJoined}
      />
      {profileUser && (
        <ProfileCard
          profileUser={profileUser}
          me={chat.me}
          inGroup={chat.isGroup}
          onClose={() => setProfileUser(null)}
          onCall={calls.callMember}
        />
      )}
      {calls.dialogs}
      <TaskHistoryDialog open={sheet === "taskHistory"} onOpenChange={() => setSheet(null)} />
    </div>
  );
}
