import { coalesce } from "@/core/async/coalesce";
import { noteSeen } from "../../list/useChatRows";
import { markRead } from "../api";
import type { ChatStore } from "./chatStore";

const SETTLE_MS = 1000;
/** Whoever has touched nothing for so long may have left a computer with the chat open. */
const UNTOUCHED_MS = 60_000;
const TOUCHES = ["pointermove", "pointerdown", "wheel", "keydown"];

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
  let touchedAt = Date.now();
  const isAttended = () => Date.now() - touchedAt < UNTOUCHED_MS;
  const looksAtNewest = () => !document.hidden && !store.readsBack.get();
  let isLooking = looksAtNewest();
  const markIfSeen = async () => isLooking && isAttended() && mark();
  const soon = coalesce(markIfSeen, SETTLE_MS);

  function noteTouch() {
    const wasAttended = isAttended();
    touchedAt = Date.now();
    if (!wasAttended) soon.request();
  }

  // What was there when the user turned away has been seen; what comes after that has not.
  function followEyes() {
    const wasLooking = isLooking;
    isLooking = looksAtNewest();
    if (isLooking) soon.request();
    else if (wasLooking && isAttended()) void mark();
  }

  function followScreen() {
    if (!document.hidden) touchedAt = Date.now();
    followEyes();
  }
  const leaveTimeline = store.timeline.subscribe(soon.request);
  const leaveScroll = store.readsBack.subscribe(followEyes);
  document.addEventListener("visibilitychange", followScreen);
  for (const touch of TOUCHES) document.addEventListener(touch, noteTouch, true);
  void markIfSeen();

  return () => {
    soon.cancel();
    leaveTimeline();
    leaveScroll();
    document.removeEventListener("visibilitychange", followScreen);
    for (const touch of TOUCHES) document.removeEventListener(touch, noteTouch, true);
    // A phone's own gesture back touches nothing on the page.
    touchedAt = Date.now();
    void markIfSeen();
  };
}
