/*
 * Shows one contact's thread and sends the user's answers to it. The query delivers the thread,
 * and news from outside reads it again. A typed text is listed as pending at once and waits for
 * the sends before it. When it has been accepted, it is written into the query's cache and the
 * thread is read again, and then the pending one is removed. The contact's latest message goes
 * along with each reply, so nothing can be sent without one.
 */
import { useQuery } from "@tanstack/react-query";
import { useRef, useState } from "react";
import { toast } from "sonner";
import { serverTime } from "@/core/async/serverClock";
import { explainFailure } from "@/core/backend/explainFailure";
import { queryClient, reloadQueries } from "@/core/backend/queryClient";
import { useLanguage } from "@/core/language/LanguageProvider";
import { useText } from "@/core/language/useText";
import { PageHeader } from "@/ui/frame/PageHeader";
import { ToastShelf } from "@/ui/overlays/ToastShelf";
import { LONGEST_OUTSIDE_REPLY } from "../../../../supabase/functions/_shared/catalogues/textLimits";
import { AIAssistToggleButton } from "../../assist/AIAssistToggleButton";
import { AssistedComposer } from "../../assist/AssistedComposer";
import { useAIAssistToggle } from "../../assist/useAIAssistToggle";
import { type ComposerActionKey, ZUMI_ONLY_ATTACHMENTS } from "../../composer/attachmentItems";
import { unsentTextOf } from "../../composer/unsentText";
import { pushReply, threadQuery } from "../api";
import type { LeavingReply, OutsideEntry } from "../entries";
import { PlatformMark } from "../PlatformMark";
import { contactTag, type OutsidePlatform, PLATFORM_NUMBERS } from "../platforms";
import { texts } from "../texts";
import { useOutsideNews } from "../useOutsideNews";
import { ThreadEntries } from "./ThreadEntries";
import { threadAssistant } from "./threadAssistant";

interface PlatformThreadProps {
  userId: string;
  platform: OutsidePlatform;
  contact: string;
}

/** The exchange with one contact on an outside messenger. */
export function PlatformThread({ userId, platform, contact }: PlatformThreadProps) {
  const t = useText();
  const { lang } = useLanguage();
  // Contact ids are only told apart within a platform, so its name is part of the key for the
  // assist switch and the unsent text.
  const threadKey = `${platform.name}:${contact}`;
  const { aiAssistOn, toggleAIAssist } = useAIAssistToggle(threadKey);
  const options = threadQuery(userId, platform, contact);
  const query = useQuery(options);
  const reload = () => reloadQueries(options.queryKey);
  useOutsideNews(reload);

  // The end of the queue of sends. It is a ref because the next send must see it at once, without
  // waiting for a render.
  const lastSend = useRef<Promise<void>>(Promise.resolve());
  const [replies, setReplies] = useState<LeavingReply[]>([]);
  const thread = query.data;
  // Relies on the thread being oldest first. It is undefined while the thread loads as well as
  // when the contact has not written, and sending is refused in both cases.
  const lastInbound = thread?.findLast((entry) => entry.kind === "in");

  /** Rejects when nothing was sent, which makes the composer put the text back. */
  async function send(typed: string) {
    const text = typed.trim();
    if (!text) return;
    if (!lastInbound) {
      toast.error(t(texts.cannotSend), { description: t(texts.needsInbound) });
      // Thrown ahead of the try block, so that the catch below does not show a second toast.
      throw new Error("There is no message to answer");
    }
    try {
      const { message_id: id } = await pushReply({
        platform: platform.name,
        contact,
        text,
        notice: lastInbound,
      });
      // Taken after the platform's answer, so it is later than the time of the pending reply. With
      // the same text, stillLeaving then drops that reply: sent at 10:00:00 and accepted at
      // 10:00:03, it is shown once.
      const at = serverTime();
      const { conversation_id } = lastInbound;
      const sent: OutsideEntry = { id, conversation_id, contact, kind: "out", text, at, created_at: at };
      // It stands there, also if the thread cannot be read again now.
      queryClient.setQueryData(options.queryKey, (known) =>
        known?.every((entry) => entry.id !== id) ? [...known, sent] : known,
      );
    } catch (error) {
      toast.error(t(texts.sendFailed), { description: explainFailure(error) });
      throw error;
    }
  }

  /** Texts that are sent in a row leave in their order. */
  function sendInTurn(text: string) {
    // Starts when the send before it has ended, whether that one succeeded or failed.
    const turn = lastSend.current.then(() => send(text));
    // The queue keeps a copy that cannot reject, so one failed text does not block those after it.
    // The composer still gets the rejection through the returned turn.
    lastSend.current = turn.catch(() => {});

    // A messenger may take seconds, and whoever saw nothing would write it again.
    const reply = { id: crypto.randomUUID(), text, at: serverTime() };
    // Compares the object itself, so of two equal texts only this one goes.
    const settle = () => setReplies((others) => others.filter((other) => other !== reply));
    setReplies((others) => [...others, reply]);
    // The thread is read again only after a success, but the pending reply is removed in either
    // case. The composer does not wait for this, since it holds the turn alone.
    turn.then(reload).then(settle, settle);
    return turn;
  }

  function explainAttachment(key: ComposerActionKey) {
    if (ZUMI_ONLY_ATTACHMENTS.includes(key)) toast(t(texts.zumiOnly), { description: t(texts.zumiOnlyHint) });
    else toast(t(texts.attachmentsComingSoon(platform.label)));
  }

  return (
    <div className="flex h-full min-h-0 min-w-0 flex-1 flex-col bg-canvas pt-safe">
      <PageHeader
        title={`${platform.label} · ${contactTag(contact)}`}
        leading={<PlatformMark platform={platform} />}
        backFallback={`/home/messages/aggregate/${PLATFORM_NUMBERS[platform.name]}`}
        actions={<AIAssistToggleButton on={aiAssistOn} onClick={toggleAIAssist} />}
        className="border-b"
      />
      <ToastShelf atTop />
      <ThreadEntries platform={platform} query={query} replies={replies} />
      <div className="shrink-0 border-t">
        <AssistedComposer
          longest={LONGEST_OUTSIDE_REPLY}
          aiAssistOn={aiAssistOn}
          assistant={threadAssistant(platform, thread ?? [], lastInbound)}
          unsentText={unsentTextOf(userId, threadKey)}
          tint={platform.color}
          isCn={lang === "zh"}
          attachmentMode="external_platform"
          placeholder={t(texts.replyOn(platform.label))}
          onSend={sendInTurn}
          onAction={explainAttachment}
        />
      </div>
    </div>
  );
}
