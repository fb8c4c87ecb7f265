import { coalesce } from "@/core/async/coalesce";
import { createLatest } from "@/core/async/latest";
import { startPoll } from "@/core/async/poll";
import { followChatNews, onChatNews } from "@/core/chat/chatNews";
import { chatConversationSchema } from "@/core/chat/conversations";
import { onNetworkChange } from "@/platform/network";
import { readConversation, readMemberProfiles } from "../api";
import { createChatReader } from "./chatReader";
import type { ChatStore } from "./chatStore";
import { keepReadMark } from "./keepReadMark";
import { createMessageNews } from "./messageNews";

const LOAD_TIMEOUT_MS = 5000;
const RETRY_MS = 3000;
/** So long without an answer, the device's copy of the chat would pass for "no news". */
const LATE_MS = 3000;
/** News that is lost gives no sign. */
const REPEAT_MS = 60_000;
/** Members are often added in a row. */
const MEMBERS_SETTLE_MS = 300;

export interface ChatProblem {
  reason: "notFound" | "notMember" | "failed" | "timedOut";
  /** There is nothing to show, and following has stopped. */
  fatal: boolean;
}

/** Loads a chat and keeps it complete, across lost connections, until the returned function is called. */
export function followChat(store: ChatStore, onProblem: (problem: ChatProblem) => void): () => void {
  const { conversation_id: id, user_id: me } = store.membership;
  let isOpen = true;
  /** The device also keeps a first read that comes too late for its screen, so that the next try opens at once. */
  let isLate = false;
  const isWanted = () => isOpen || isLate;
  const read = createChatReader(store, isWanted);
  const takeMessageNews = createMessageNews(
    store.timeline,
    me,
    () => isOpen,
    () => void sync(),
  );
  let reading: "idle" | "running" | "runningAndWanted" = "idle";
  let isFirstRead = true;
  /** Whether the backend may have been out of reach since the last read. */
  let wasAway = true;
  const latestMembers = createLatest();
  /** At first, after a failed read, and when someone may have joined or left unheard. */
  let wantsMembers = true;
  let retryTimer: ReturnType<typeof setTimeout> | undefined;
  let leaveReadMark: (() => void) | undefined;
  let lateTimer: ReturnType<typeof setTimeout> | undefined;

  const loadTimer = setTimeout(() => {
    console.warn("[messaging/chat] the first read timed out");
    if (store.conv.get()) return;
    isLate = true;
    giveUp("timedOut");
  }, LOAD_TIMEOUT_MS);

  function giveUp(reason: ChatProblem["reason"]) {
    stop();
    onProblem({ reason, fatal: true });
  }

  async function loadMembers() {
    wantsMembers = false;
    const isLatest = latestMembers.begin();
    const { data } = await readMemberProfiles(id);
    if (!data) wantsMembers = true;
    if (isWanted() && isLatest() && data?.members.length) store.members.set(data.members);
  }

  /** What is on the screen stays there, with what the user is typing. */
  function close() {
    store.forget();
    store.isClosed.set(true);
  }

  /** Someone joined or left, perhaps the user themselves. It may also have turned the chat into a group. */
  const heading = coalesce(async () => {
    // After a failure the chat keeps the heading that it has.
    const [conv] = await Promise.all([readConversation(id).catch(() => undefined), loadMembers()]);
    if (!isOpen || conv === undefined) return;
    if (!conv) return close();
    store.conv.set(chatConversationSchema.parse(conv));
    if (!store.isClosed.get()) return;
    store.isClosed.set(false);
    void sync();
  }, MEMBERS_SETTLE_MS);

  const isMember = (sender: string) => store.members.get().some((member) => member.user_id === sender);

  async function readOnce() {
    clearTimeout(retryTimer);
    lateTimer ??= setTimeout(() => store.isBehind.set(true), LATE_MS);
    if (wantsMembers) void (isFirstRead ? loadMembers() : heading.request());
    const outcome = await read().catch((error) => {
      if (isOpen) console.warn("[messaging/chat] a read failed:", error);
      return "failed" as const;
    });
    if (!isOpen) return;
    clearTimeout(loadTimer);
    if (outcome === "read") {
      clearTimeout(lateTimer);
      lateTimer = undefined;
      store.isBehind.set(false);
      leaveReadMark ??= keepReadMark(store);
      if (wasAway) store.reads.set(store.reads.get() + 1);
      wasAway = false;
    }
    if (outcome === "notFound" || outcome === "notMember") {
      close();
      if (!store.conv.get()) giveUp(outcome);
    } else if (outcome === "failed") {
      wasAway = true;
      if (!store.conv.get()) return giveUp(outcome);
      if (isFirstRead) onProblem({ reason: outcome, fatal: false });
      retryTimer = setTimeout(sync, RETRY_MS);
    }
    isFirstRead = false;
  }

  /** A read that is under way may predate the reason for this one, so another follows it. */
  async function sync() {
    if (reading !== "idle") {
      reading = "runningAndWanted";
      return;
    }
    reading = "running";
    await readOnce();
    const wanted = reading !== "running";
    reading = "idle";
    if (wanted && isOpen) void sync();
  }

  function syncAfterOutage() {
    wasAway = true;
    void sync();
  }

  const leaveChannel = followChatNews({
    feeds: [
      onChatNews((news) => {
        if (news.chat_id !== id) return;
        if (news.kind === "mark") return void (news.last_clear_at && store.clear(news.last_clear_at));
        if (news.kind !== "chat") takeMessageNews(news);
        // Without a name, the sender is someone whose joining went unheard.
        if (news.kind === "chat" || !isMember(news.sender_id)) heading.request();
      }),
    ],
    onSync: syncAfterOutage,
    // Who joins or leaves from now on goes unheard.
    onLost() {
      wantsMembers = true;
    },
  });
  const syncInView = () => document.hidden || sync();
  const stopRepeating = startPoll(syncInView, REPEAT_MS);
  // The socket can take ten seconds to notice that it died while the app slept, or with the network.
  document.addEventListener("visibilitychange", syncInView);
  const leaveNetwork = onNetworkChange((online) => online && syncAfterOutage());

  function stop() {
    isOpen = false;
    clearTimeout(loadTimer);
    clearTimeout(retryTimer);
    clearTimeout(lateTimer);
    heading.cancel();
    stopRepeating();
    leaveChannel();
    leaveReadMark?.();
    leaveNetwork();
    document.removeEventListener("visibilitychange", syncInView);
  }

  void sync();
  return stop;
}
