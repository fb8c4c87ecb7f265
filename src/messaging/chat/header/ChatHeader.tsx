import { clsx } from "clsx";
import { ArrowLeft, BellOff, Flame, Phone } from "lucide-react";
import type { ReactNode } from "react";
import { MyAIAvatar } from "@/core/avatar/MyAIAvatar";
import { UserAvatar } from "@/core/avatar/UserAvatar";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { IconButton } from "@/ui/actions/IconButton";
import { useKitTexts } from "@/ui/KitTextsContext";
import { GroupAvatar } from "../../list/rows/GroupAvatar";
import { chatTitle, type OpenChat } from "../openChat";
import { ChatMenu, type ChatMenuProps } from "./ChatMenu";
import { textRule, texts } from "./texts";

interface ChatHeaderProps extends Omit<ChatMenuProps, "isMyAI" | "isGroup"> {
  chat: OpenChat;
  burnMode: boolean;
  /** Stands before the burn switch. */
  assistToggle?: ReactNode;
  onBack: () => void;
  onTitleClick: () => void;
  onToggleBurn: () => void;
  onAICall: () => void;
}

function ChatPicture({
  chat: { conv, isMyAI, isGroup, directPeer },
  title,
}: {
  chat: OpenChat;
  title: string;
}) {
  if (isMyAI) return <MyAIAvatar />;
  if (isGroup && !conv.avatar_url) return <GroupAvatar className="size-10" />;
  return <UserAvatar src={isGroup ? conv.avatar_url : directPeer?.avatar_url} name={title} />;
}

export function ChatHeader({
  chat,
  burnMode,
  assistToggle,
  onBack,
  onTitleClick,
  onToggleBurn,
  onAICall,
  ...menu
}: ChatHeaderProps) {
  const t = useText(textRule);
  const kitTexts = useKitTexts();
  const { conv, isMyAI, isGroup, myAIZumi } = chat;
  const displayTitle = chatTitle(chat, t);

  return (
    <header className="flex min-h-14 shrink-0 items-center border-b px-1 in-data-frame-has-back:px-3! sm:gap-1 md:px-2">
      <IconButton
        label={kitTexts.back}
        icon={ArrowLeft}
        className="in-data-frame-has-back:hidden text-fg"
        onClick={onBack}
      />
      <div className="relative mr-auto flex min-w-0 items-center gap-2.5 py-1.5 pr-1">
        <ChatPicture chat={chat} title={displayTitle} />
        <div className="min-w-0">
          <h1 className="flex items-center gap-1.5 text-title">
            {/* Its cover makes the avatar and the second line part of the button. */}
            <button type="button" onClick={onTitleClick} className="truncate after:absolute after:inset-0">
              {displayTitle}
            </button>
            {menu.muted && <BellOff aria-hidden className="size-3.5 shrink-0 text-subtle" />}
          </h1>
          {isMyAI && (
            <p className="truncate font-mono text-2xs text-muted tracking-tighter">Zumi: {myAIZumi}</p>
          )}
          {isGroup && (
            <p className="truncate text-muted text-xs">{t(texts.memberCount(conv.member_count))}</p>
          )}
        </div>
      </div>
      {assistToggle}
      <IconButton
        label={t(texts.burn)}
        icon={Flame}
        aria-pressed={burnMode}
        // The disc is as large as the chips beside it, and the padding keeps the full touch target.
        className={clsx("bg-clip-content p-1.5", burnMode && "bg-warning-soft! text-warning!")}
        onClick={onToggleBurn}
      />
      {isMyAI && (
        <Button
          variant="soft"
          size="sm"
          className="rounded-full!"
          icon={Phone}
          aria-label={t(texts.aiCall)}
          onClick={onAICall}
        >
          <span className="max-sm:hidden">AI Call</span>
        </Button>
      )}
      <ChatMenu isMyAI={isMyAI} isGroup={isGroup} {...menu} />
    </header>
  );
}
