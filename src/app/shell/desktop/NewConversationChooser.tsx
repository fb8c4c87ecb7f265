/*
 * Offers four ways to start a conversation: a direct chat, a group, a dialled call or a video
 * meeting. It has no open state: the parent opens it by mounting it and closes it by unmounting,
 * which every way out requests through `onClose`. A choice closes the chooser and then navigates
 * to its path.
 */
import { MessageCirclePlus, Phone, UsersRound, Video, X } from "lucide-react";
import { Dialog } from "radix-ui";
import { newChatPath } from "@/core/chat/paths";
import { useText } from "@/core/language/useText";
import { IconButton } from "@/ui/actions/IconButton";
import { CardButton } from "@/ui/content/Card";
import { IconTile } from "@/ui/content/IconTile";
import { useNavigate } from "@/ui/frame/useNavigate";
import { DIAL_PATH } from "./pagePaths";
import { textRule, texts } from "./texts";

/**
 * `as const` keeps each tone a literal such as "accent" instead of a plain string. The grid has
 * two columns, so four entries fill two rows.
 */
const CHOICES = [
  {
    key: "chat",
    icon: MessageCirclePlus,
    tone: "accent",
    title: texts.newChat,
    hint: texts.newChatHint,
    // A function, so the path is worked out on the press and not while the module loads. The fixed
    // paths below are wrapped too, which lets the grid call `path()` on every entry.
    path: () => newChatPath("direct"),
  },
  {
    key: "group",
    icon: UsersRound,
    tone: "info",
    title: texts.newGroup,
    hint: texts.newGroupHint,
    path: () => newChatPath("group"),
  },
  {
    key: "call",
    icon: Phone,
    tone: "success",
    title: texts.smartDial,
    hint: texts.smartDialHint,
    // `MainColumn` treats this path like home, so the welcome or the home chat shows there.
    path: () => DIAL_PATH,
  },
  {
    key: "meet",
    icon: Video,
    tone: "warning",
    title: texts.videoMeeting,
    hint: texts.videoMeetingHint,
    path: () => "/home/activity/new",
  },
] as const;

/** Covers the main column only, so the rail and the menu stay in reach. */
export default function NewConversationChooser({ onClose }: { onClose: () => void }) {
  const t = useText(textRule);
  const navigate = useNavigate();

  function choose(path: string) {
    // Must be asked for, since nothing here unmounts the chooser when the page changes.
    onClose();
    navigate(path);
  }

  // Not modal, so focus is not trapped and the rail and menu still take clicks. Such a click, like
  // Escape, also makes Radix call `onOpenChange`. As `open` is fixed, that call can only mean
  // closing, and so `onClose` fits it directly. The scrim is a plain element because Radix draws
  // its own overlay for modal dialogs only.
  return (
    <div className="absolute inset-0 z-nav flex animate-fade-in items-center justify-center bg-scrim p-6 backdrop-blur-xs">
      <Dialog.Root open modal={false} onOpenChange={onClose}>
        <Dialog.Content
          aria-describedby={undefined}
          className="w-full max-w-md animate-pop-in rounded-sheet border bg-raised p-5 shadow-float outline-none"
        >
          <div className="mb-4 flex items-center justify-between">
            <Dialog.Title className="text-title">{t(texts.startConversation)}</Dialog.Title>
            <IconButton label={t(texts.close)} icon={X} size="sm" className="bg-fill" onClick={onClose} />
          </div>
          <div className="grid grid-cols-2 gap-3">
            {CHOICES.map(({ key, icon, tone, title, hint, path }) => (
              <CardButton key={key} variant="inset" onClick={() => choose(path())}>
                <IconTile icon={icon} tone={tone} />
                <span className="mt-3 block font-semibold">{t(title)}</span>
                <span className="block text-muted text-xs">{t(hint)}</span>
              </CardButton>
            ))}
          </div>
        </Dialog.Content>
      </Dialog.Root>
    </div>
  );
}
