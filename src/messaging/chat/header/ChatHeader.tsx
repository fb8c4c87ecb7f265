/*
 * Fills ChatHeading with what an open chat shows at its top: name, picture, second line and
 * buttons. My AI's chat gets a call button where other chats have the burn switch, and ChatMenu
 * ends the row. Nothing is stored here: the switches' states and the handlers come from the
 * caller, and the props meant for the menu pass through it as a rest object.
 */
import { clsx } from "clsx";
import { Flame, Phone } from "lucide-react";
import type { ReactNode } from "react";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { IconButton } from "@/ui/actions/IconButton";
import { chatTitle, type OpenChat } from "../openChat";
import { ChatHeading } from "./ChatHeading";
import { ChatMenu, type ChatMenuProps } from "./ChatMenu";
import { textRule, texts } from "./texts";

/**
 * The two flags are left out because the header takes them from chat, so that a caller cannot pass
 * values that contradict it.
 */
interface ChatHeaderProps extends Omit<ChatMenuProps, "isMyAI" | "isGroup"> {
  chat: OpenChat;
  burnMode: boolean;
  /** Whether newer messages may be missing. */
  isBehind: boolean;
  /** Stands before the burn switch. */
  assistToggle?: ReactNode;
  onBack: () => void;
  onTitleClick: () => void;
  onToggleBurn: () => void;
  onAICall: () => void;
}

export function ChatHeader({
  chat,
  burnMode,
  isBehind,
  assistToggle,
  onBack,
  onTitleClick,
  onToggleBurn,
  onAICall,
  ...menu
}: ChatHeaderProps) {
  const t = useText(textRule);
  const { conv, isMyAI, isGroup, directPeer, myAIZumi } = chat;
  // Being behind takes the place of the member count. In a direct chat that is up to date this is
  // false, and ChatHeading draws no second line. My AI's chat shows its number in either case.
  const news = isBehind ? t(texts.behind) : isGroup && t(texts.memberCount(conv.member_count));

  return (
    <ChatHeading
      type={isMyAI ? "myAI" : conv.type}
      title={chatTitle(chat, t)}
      pictureUrl={isGroup ? conv.avatar_url : directPeer?.avatar_url}
      note={isMyAI ? myAIZumi : news}
      muted={menu.muted}
      onBack={onBack}
      onTitleClick={onTitleClick}
    >
      {assistToggle}
      {isMyAI ? (
        <Button
          variant="soft"
          size="sm"
          className="ml-1.5 rounded-full!"
          icon={Phone}
          aria-label={t(texts.aiCall)}
          onClick={onAICall}
        >
          <span className="max-sm:hidden">AI Call</span>
        </Button>
      ) : (
        <IconButton
          label={t(texts.burn)}
          icon={Flame}
          aria-pressed={burnMode}
          // The disc is as large as the chips beside it, and the padding keeps the full touch target.
          className={clsx("bg-clip-content p-1.5", burnMode && "bg-warning-soft! text-warning!")}
          onClick={onToggleBurn}
        />
      )}
      <ChatMenu isMyAI={isMyAI} isGroup={isGroup} {...menu} />
    </ChatHeading>
  );
}
