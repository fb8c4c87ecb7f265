/*
 * Draws the menu behind the ellipsis button, with entries that depend on the kind of chat.
 * Translation, members, mute and clearing are offered in every chat; adding people and the
 * assistant are missing from My AI's chat, task history is found only there, and leaving is for
 * groups. It keeps no state: choosing an entry only calls its handler, and the labels change once
 * the parent passes new values.
 */
import {
  Bell,
  BellOff,
  Ellipsis,
  Eraser,
  History,
  Languages,
  LogOut,
  Sparkles,
  UserPlus,
  Users,
} from "lucide-react";
import { useText } from "@/core/language/useText";
import { texts as taskTexts } from "@/studio/tasks/texts";
import { IconButton } from "@/ui/actions/IconButton";
import { Badge } from "@/ui/content/Badge";
import { Menu, MenuItem, MenuSeparator } from "@/ui/overlays/Menu";
import { textRule, texts } from "./texts";

/**
 * ChatHeader builds its own props on these, so a handler added here becomes one that the header
 * requires too, and reaches the menu through its rest object.
 */
export interface ChatMenuProps {
  isMyAI: boolean;
  isGroup: boolean;
  /**
   * The entry shows what choosing it would do, not how things stand: a muted chat gets the bell
   * and the wording for unmuting.
   */
  muted: boolean;
  /**
   * Shown as a badge with the present state, unlike the mute entry, which names the action.
   */
  translateOn: boolean;
  onShowInvite: () => void;
  onShowAIAssistant: () => void;
  onToggleTranslate: () => void;
  onShowMembers: () => void;
  onToggleMute: () => void;
  onShowTaskHistory: () => void;
  onClearMessages: () => void;
  onLeaveGroup: () => void;
}

export function ChatMenu({ isMyAI, isGroup, muted, translateOn, ...actions }: ChatMenuProps) {
  const t = useText(textRule);
  return (
    <Menu
      trigger={<IconButton label={t(texts.more)} icon={Ellipsis} className="aria-expanded:bg-fill-strong" />}
      className="min-w-60"
    >
      {!isMyAI && (
        <>
          <MenuItem icon={UserPlus} onSelect={actions.onShowInvite}>
            {t(texts.addPeople)}
          </MenuItem>
          <MenuItem icon={Sparkles} onSelect={actions.onShowAIAssistant}>
            {t(texts.assistant)}
          </MenuItem>
        </>
      )}
      <MenuItem icon={Languages} onSelect={actions.onToggleTranslate}>
        {t(texts.translation)}
        <Badge variant={translateOn ? "accent" : "secondary"} className="ml-auto">
          {t(translateOn ? texts.on : texts.off)}
        </Badge>
      </MenuItem>
      <MenuItem icon={Users} onSelect={actions.onShowMembers}>
        {t(texts.viewMembers)}
      </MenuItem>
      <MenuItem icon={muted ? Bell : BellOff} onSelect={actions.onToggleMute}>
        {t(muted ? texts.unmute : texts.mute)}
      </MenuItem>
      {isMyAI && (
        <MenuItem icon={History} onSelect={actions.onShowTaskHistory}>
          {t(taskTexts.history)}
        </MenuItem>
      )}
      <MenuItem icon={Eraser} onSelect={actions.onClearMessages}>
        {t(texts.clear)}
      </MenuItem>
      {isGroup && (
        <>
          <MenuSeparator />
          <MenuItem danger icon={LogOut} onSelect={actions.onLeaveGroup}>
            {t(texts.leave)}
          </MenuItem>
        </>
      )}
    </Menu>
  );
}
