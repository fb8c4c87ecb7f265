/*
 * Lists the entries of one thread and, below them, the replies that are still on their way. Both
 * come from the same render of the query's data, so a reply moves from the pending group to the
 * thread without being shown twice. Pending replies are drawn as outgoing bubbles.
 */
import { MessageCircle } from "lucide-react";
import { EmptyPast } from "@/core/auth/HiddenPast";
import { MessageScroller } from "@/core/chat/history/MessageScroller";
import { useText } from "@/core/language/useText";
import { QueryView, type Read } from "@/ui/frame/QueryView";
import { type LeavingReply, type OutsideEntry, stillLeaving } from "../entries";
import { OutsideBubble } from "../OutsideBubble";
import type { OutsidePlatform } from "../platforms";
import { texts } from "../texts";

export function ThreadEntries({
  platform,
  query,
  replies,
}: {
  platform: OutsidePlatform;
  query: Read<OutsideEntry[]>;
  /** Those on their way. */
  replies: LeavingReply[];
}) {
  const t = useText();
  return (
    <QueryView query={query} empty={<EmptyPast icon={MessageCircle} title={t(texts.noMessages)} />}>
      {(thread) => {
        // Computed once, because the scroller and the bubbles must agree on it. As these replies
        // stand last, a single one makes the list end with the user's own message; without one,
        // the thread's last entry decides.
        const leaving = stillLeaving(replies, thread);
        return (
          <MessageScroller
            label={t(texts.messages)}
            messages={[...thread, ...leaving]}
            endsWithOwn={leaving.length > 0 || thread.at(-1)?.kind === "out"}
          >
            <div className="mx-auto flex w-full max-w-wide shrink-0 flex-col gap-2.5 px-3 py-4">
              {thread.map(({ id, kind, text, at }) => (
                <OutsideBubble key={id} platform={platform} kind={kind} text={text} at={at} />
              ))}
              {leaving.map(({ id, ...reply }) => (
                <OutsideBubble key={id} pending platform={platform} kind="out" {...reply} />
              ))}
            </div>
          </MessageScroller>
        );
      }}
    </QueryView>
  );
}
