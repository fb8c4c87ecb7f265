import { MessagesSquare, SearchX } from "lucide-react";
import { EmptyPast, HiddenPastNotice } from "@/core/auth/HiddenPast";
import { useText } from "@/core/language/useText";
import { ErrorState } from "@/ui/frame/ErrorState";
import { LoadingState } from "@/ui/frame/LoadingState";
import { useUnsentMessages } from "../send/useOutgoing";
import type { AIThread, AIThreads } from "../threads/aiThread";
import { deleteListedConversation } from "./deleteListedConversation";
import { type MessageFilter, matchesSearch, mergeListItems } from "./listItems";
import { summaryName, usePlatformSummaries } from "./platformSummaries";
import { ItemRow } from "./rows/ItemRow";
import { PinnedMyAIRow } from "./rows/PinnedMyAIRow";
import { SummaryRow } from "./rows/SummaryRow";
import { texts } from "./texts";
import { useChatRows } from "./useChatRows";

interface ConversationListProps {
  userId: string | undefined;
  threads: AIThreads;
  search: string;
  filter: MessageFilter;
  onOpenThread: (thread: AIThread) => void;
}

export function ConversationList({ userId, threads, search, filter, onOpenThread }: ConversationListProps) {
  const t = useText();
  const chats = useChatRows(userId);
  const summaries = usePlatformSummaries(userId);
  const rows = chats.data ?? [];
  const unsent = new Set(useUnsentMessages(userId).map(({ message }) => message.conversation_id));
  const myAI = rows.find((row) => row.kind === "my_ai");
  const all = mergeListItems(threads.conversations, rows, t);
  const items = all.filter((item) => matchesSearch(item, search) && filter.keeps(item));

  const retry = () => Promise.all([chats.refetch(), threads.refetch()]);

  function renderPlaceholder() {
    if (chats.isPending || threads.loading) return <LoadingState />;
    if ((chats.isError && rows.length === 0) || threads.failed)
      return <ErrorState title={t(texts.loadFailed)} onRetry={retry} />;
    if (!search && all.length === 0) return <EmptyPast icon={MessagesSquare} title={t(texts.empty)} />;
    // My AI alone may be all that the filter keeps.
    if (!search && filter.showsMyAI) return <HiddenPastNotice className="mx-4" />;
    return <EmptyPast icon={SearchX} tone="neutral" title={t(texts.noMatches)} />;
  }

  return (
    <>
      {items.length > 0 && <HiddenPastNotice className="mx-4 mt-3" />}
      <ul aria-label={t(texts.conversations)} className="px-1.5 py-2">
        {!search && filter.showsMyAI && <PinnedMyAIRow chat={myAI} unsent={unsent.has(myAI?.id ?? "")} />}
        {!search &&
          filter.showsSummaries &&
          summaries.map((summary) => <SummaryRow key={summaryName(summary)} summary={summary} />)}
        {items.map((item) => (
          <ItemRow
            key={item.id}
            item={item}
            unsent={unsent.has(item.raw.id)}
            onOpenThread={onOpenThread}
            onDelete={() => userId && deleteListedConversation(item, userId, threads)}
          />
        ))}
      </ul>
      {items.length === 0 && renderPlaceholder()}
    </>
  );
}
