import type { ChatMessage } from "@/core/chat/messages";
import type { MemberProfile } from "@/core/chat/people";

/** What a row can ask of the screen. Every row is redrawn when one of these changes, so they must be stable. */
export interface RowActions {
  onBurned: (message: ChatMessage, mine: boolean) => void;
  /** Gives whether another's burn message may be shown. */
  onOpenBurning: (message: ChatMessage) => Promise<boolean>;
  onAvatarClick: (member: MemberProfile) => void;
  onAIAvatarClick: () => void;
  /** Takes the one-line outcome of an intent's card. */
  onCardResult: (text: string) => void;
  /** Sends a text as if the user had typed it. */
  onUserText: (text: string) => unknown;
}
