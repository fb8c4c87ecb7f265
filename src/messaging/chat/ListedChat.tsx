/*
 * Draws the heading of a chat from its cached list row, above a loading state, until the chat
 * itself can be shown.
 */
import { queryClient } from "@/core/backend/queryClient";
import { useText } from "@/core/language/useText";
import { LoadingState } from "@/ui/frame/LoadingState";
import { chatRowsQuery } from "../list/api";
import { ChatPlaceholder } from "./ChatPlaceholder";
import { ChatHeading } from "./header/ChatHeading";
import { textRule, texts } from "./header/texts";

interface ListedChatProps {
  conversationId: string;
  me: string;
  onBack: () => void;
}

/** Stands for a chat that is being read, with the name and picture that the messages list has just shown. */
export function ListedChat({ conversationId, me, onBack }: ListedChatProps) {
  const t = useText(textRule);
  // Only looks into the query cache and fetches nothing. Without a cached list, or with a chat
  // that is not in it, there is no row and the plain placeholder is drawn.
  const row = queryClient.getQueryData(chatRowsQuery(me).queryKey)?.find(({ id }) => id === conversationId);
  if (!row) return <ChatPlaceholder />;

  // Decided by `kind`, which takes precedence over `type` for the heading and the note. A direct
  // chat gets `false` as its note.
  const isMyAI = row.kind === "my_ai";
  return (
    <div className="flex h-full min-h-0 min-w-0 flex-1 flex-col bg-canvas pt-safe">
      <ChatHeading
        type={isMyAI ? "myAI" : row.type}
        title={row.title}
        pictureUrl={row.avatar_url}
        note={isMyAI ? "—" : row.type === "group" && t(texts.memberCount(row.member_count))}
        onBack={onBack}
      />
      <LoadingState />
    </div>
  );
}
