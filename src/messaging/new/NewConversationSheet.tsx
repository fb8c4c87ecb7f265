/*
 * Draws a bottom sheet from a table of choices, each with its texts, icon, colour and route
 * function. A tap asks the parent to close the sheet, then works out the path and goes there. The
 * parent holds the open state.
 */
import { MessageCircle, UsersRound, Video } from "lucide-react";
import { newChatPath } from "@/core/chat/paths";
import { useText } from "@/core/language/useText";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { useNavigate } from "@/ui/frame/useNavigate";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { texts } from "./texts";

/**
 * Set as the text colour of the icon's box. The icon and the pale `bg-current/15` behind it both
 * take it from there, so one value tints both.
 */
const GREEN = "#22c55e";
const BLUE = "#3b82f6";

/** A route is a function because a chat's path depends on the window at the moment of the tap. */
const NEW_CONVERSATION_ITEMS = [
  {
    key: "chat",
    label: texts.newChat,
    description: texts.newChatHint,
    Mark: MessageCircle,
    color: GREEN,
    route: () => newChatPath("direct"),
  },
  {
    key: "group",
    label: texts.newGroup,
    description: texts.newGroupHint,
    Mark: UsersRound,
    color: BLUE,
    route: () => newChatPath("group"),
  },
  {
    key: "video_conference",
    label: texts.videoConference,
    description: texts.videoConferenceHint,
    Mark: Video,
    color: BLUE,
    // A fixed path, wrapped in a function so that the tap handler can call each item's `route`
    // alike.
    route: () => "/home/activity/new",
  },
  {
    key: "join_video_conference",
    label: texts.joinMeeting,
    description: texts.joinMeetingHint,
    Mark: Video,
    color: GREEN,
    route: () => "/home/activity/join",
  },
];

export default function NewConversationSheet({ open, onClose }: { open: boolean; onClose: () => void }) {
  const t = useText();
  const navigate = useNavigate();
  // `onClose` takes no argument, so the value that comes with `onOpenChange` is dropped and a
  // reported change counts as closing.
  return (
    <BottomSheet open={open} onOpenChange={onClose} title={t(texts.newConversation)}>
      <ListGroup>
        {NEW_CONVERSATION_ITEMS.map(({ key, label, description, Mark, color, route }) => (
          <ListRow
            key={key}
            chevron
            title={t(label)}
            description={t(description)}
            leading={
              <span
                aria-hidden
                style={{ color }}
                className="flex size-11 shrink-0 items-center justify-center rounded-control bg-current/15"
              >
                <Mark className="size-5" />
              </span>
            }
            onClick={() => {
              onClose();
              navigate(route());
            }}
          />
        ))}
      </ListGroup>
    </BottomSheet>
  );
}
