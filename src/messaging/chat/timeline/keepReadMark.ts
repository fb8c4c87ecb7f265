import { coalesce } from "@/core/async/coalesce";
import { noteSeen } from "../../list/useChatRows";
import { markRead } from "../api";
import type { ChatStore } from "./chatStore";

const SETTLE_MS = 1000;

/** Marks the chat as read at once, and again after messages that come while it is in view, until it is left. */
export function keepReadMark(store: ChatStore): () => void {
  const newest = () => store.timeline.get().at(-1);
  let marked: string | undefined | null = null;

  async function mark() {
    const seen = newest();
    if (seen?.id === marked) return;
    marked = seen?.id;
    if (seen) noteSeen(store.membership.user_id, seen);
    await markRead(store.membership, store.seenUntil());
  }
  const looksAtNewest = () => !document.hidden && !store.readsBack.get();
  let isLooking = looksAtNewest();
  const markIfSeen = async () => isLooking && mark();
  const soon = coalesce(markIfSeen, SETTLE_MS);

  // What was there when the user turned away has been seen; what comes after that has not.
  function followEyes() {
    const wasLooking = isLooking;
    isLooking = looksAtNewest();
    if (isLooking) soon.request();
    else if (wasLooking) void mark();
  }
  const leaveTimeline = store.timeline.subscribe(soon.request);
  const leaveScroll = store.readsBack.subscribe(followEyes);
  document.addEventListener("visibilitychange", followEyes);
  void markIfSeen();

  return () => {
    soon.cancel();
    leaveTimeline();
    leaveScroll();
    document.removeEventListener("visibilitychange", followEyes);
    void markIfSeen();
  };
}
