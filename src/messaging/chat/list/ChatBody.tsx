/*
 * Draws the message list of an open chat, from the loader of older messages down to the thinking
 * bubble. The store's timeline is joined by outgoing messages that have not arrived yet, hidden
 * and burned ones are filtered out, and the rest become rows. Day lines and close succession are
 * judged on these drawn rows, whereas writers, reply groups and translations start from the whole
 * timeline. The empty state waits until the past is completely loaded, so a chat still loading
 * does not look empty.
 */
import { MessageCircle, Sparkles } from "lucide-react";
import { Fragment } from "react";
import { TypingBubble } from "@/assistant/bubble/TypingBubble";
import { useObservable } from "@/core/async/useObservable";
import { MessageScroller } from "@/core/chat/history/MessageScroller";
import { OlderMessages } from "@/core/chat/history/OlderMessages";
import { isAssistantMessage, isHiddenMessage } from "@/core/chat/messages";
import { useText } from "@/core/language/useText";
import { useTaskMode } from "@/studio/tasks/TaskModeProvider";
import { EmptyState } from "@/ui/frame/EmptyState";
import { useOutgoing } from "../../send/useOutgoing";
import type { OpenChat } from "../openChat";
import type { ChatStore } from "../timeline/chatStore";
import { beginsDay, DayLine, isToday } from "./DayLine";
import { followsClosely } from "./followsClosely";
import { MessageRow } from "./MessageRow";
import { groupReplies } from "./replyGroups";
import type { RowActions } from "./rowActions";
import { texts } from "./texts";
import { useLiveTranslation } from "./useLiveTranslation";
import { useWriters } from "./useWriters";
import { writtenPost } from "./writtenPost";

interface ChatBodyProps extends RowActions {
  store: ChatStore;
  chat: OpenChat;
  burnedIds: ReadonlySet<string>;
  translateOn: boolean;
  aiThinking: boolean;
}

export function ChatBody({ store, chat, burnedIds, translateOn, aiThinking, ...actions }: ChatBodyProps) {
  const t = useText();
  const messages = useObservable(store.timeline);
  const past = useObservable(store.past.state);
  const translationOf = useLiveTranslation(store, messages, translateOn);
  const outgoing = useOutgoing(chat);
  // An outgoing message keeps its id when it arrives, so this set serves to drop the outgoing
  // copy; otherwise the message would be drawn twice.
  const arrived = new Set(messages.map(({ id }) => id));
  // Keyed by the message object, not by its id. The keys go into drawn as they are, so the lookup
  // for each row finds the status, and gives undefined for a message that has arrived.
  const onTheirWay = new Map(
    outgoing.filter(({ message }) => !arrived.has(message.id)).map((text) => [text.message, text.status]),
  );
  // Outgoing messages stand after all arrived ones. With three arrived and two outgoing, one of
  // which is among the three, four rows remain before the filter.
  const drawn = [...messages, ...onTheirWay.keys()].filter(
    (message) => !isHiddenMessage(message) && !burnedIds.has(message.id),
  );
  // Takes the whole timeline, including messages that drawn leaves out.
  const replyGroups = groupReplies(messages);
  // Undefined in an empty list. The sender's id alone does not make it the user's own message, so
  // endsWithOwn also rules out assistant messages.
  const newest = drawn.at(-1);
  const { currentTask } = useTaskMode();
  // Looked for only in My AI's chat and not while the AI is thinking. The row with the matching id
  // then gets the destination as postsTo.
  const written = chat.isMyAI && !aiThinking ? writtenPost(drawn, currentTask?.task_type) : null;
  const writers = useWriters(chat, messages);

  return (
    <MessageScroller
      label={t(texts.messages)}
      messages={drawn}
      endsWithOwn={newest?.sender_id === chat.me && !isAssistantMessage(newest)}
      onReadsBack={store.readsBack.set}
    >
      {drawn.length === 0 && past === "complete" && !aiThinking ? (
        <NoMessages inMyAI={chat.isMyAI} />
      ) : (
        <div className="mx-auto flex w-full max-w-wide shrink-0 flex-col gap-2.5 px-3 py-4">
          <OlderMessages past={store.past} />
          {drawn.map((message, index) => {
            // Undefined for the first row. As it comes from drawn, it is the row really seen
            // above, with hidden and burned messages skipped.
            const above = drawn[index - 1];
            // A row that opens a day does not count as following, however close the one above is
            // in time, because the day line stands between them.
            const opensDay = beginsDay(message, above);
            return (
              <Fragment key={message.id}>
                {opensDay && <DayLine day={message.created_at} today={isToday(message)} />}
                <MessageRow
                  message={message}
                  delivery={onTheirWay.get(message)}
                  follows={!opensDay && followsClosely(message, above)}
                  me={chat.me}
                  sender={writers.get(message.sender_id)}
                  newcomer={writers.get(message.metadata?.added_user_id ?? "")}
                  inGroup={chat.isGroup}
                  inOwnMyAIChat={chat.isMyAI && chat.conv.created_by === chat.me}
                  translation={translationOf(message)}
                  postsTo={message.id === written?.id ? written.destination : undefined}
                  replies={replyGroups.get(message.id)}
                  {...actions}
                />
              </Fragment>
            );
          })}
          {aiThinking && <TypingBubble label={t(texts.thinking)} />}
        </div>
      )}
    </MessageScroller>
  );
}

/** An open task's panel leaves too little room for it, and says what to do. */
function NoMessages({ inMyAI }: { inMyAI: boolean }) {
  const t = useText();
  const { currentTask } = useTaskMode();
  // With a task open this is false, for which React draws nothing.
  return (
    !currentTask && (
      <EmptyState
        icon={inMyAI ? Sparkles : MessageCircle}
        title={t(texts.empty)}
        description={inMyAI && t(texts.askMyAI)}
      />
    )
  );
}
