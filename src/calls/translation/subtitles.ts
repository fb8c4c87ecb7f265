/*
 * Carries translated phrases between the two sides of a call over a realtime channel and keeps the
 * peer's latest ones for display. `open` subscribes; each arriving phrase is then checked for its
 * sender, given an id, listed and handed to the listener. Sending has an effect only once the
 * subscription has synced, so `open` must come first, and `close` stops both directions.
 */
import * as z from "zod/mini";
import { observable } from "@/core/async/observable";
import { onBroadcast } from "@/core/realtime/feeds";
import { broadcast, subscribe } from "@/core/realtime/subscribe";
import { createKeptLog } from "@/core/voice/keptLog";

const SHOWN_AT_ONCE = 3;
const SHOWN_FOR_MS = 5000;

const subsLog = createKeptLog("[calls/translation]", "__SUB_LOGS__");

/**
 * An absent text becomes an empty string. A null `sender_id` passes the schema but never equals
 * the peer's id, so such a line is skipped.
 */
const subtitleBroadcast = z.object({
  original: z._default(z.string(), ""),
  translated: z._default(z.string(), ""),
  gender: z.optional(z.string()),
  sender_id: z.nullable(z.string()),
});

type CallSubtitleBroadcast = z.infer<typeof subtitleBroadcast>;

const deafnessBroadcast = z.object({ is_deaf: z.boolean(), sender_id: z.string() });

interface PeerListener {
  onSubtitle(subtitle: CallSubtitle): void;
  /** While the peer's device speaks, it recognises nothing of what the peer says. */
  onDeaf(isDeaf: boolean): void;
}

export interface CallSubtitle {
  id: number;
  original: string;
  translated: string;
}

/** A call's private subtitle channel, and the peer's subtitles that are on screen, newest last. */
export class SubtitleChannel {
  readonly subtitles = observable<CallSubtitle[]>([]);
  readonly #name: string;
  readonly #timers = new Set<ReturnType<typeof setTimeout>>();
  #unsubscribe: (() => void) | undefined;
  /**
   * While this is false, neither `send` nor `tellDeafness` broadcasts anything.
   */
  #live = false;
  #received = 0;

  constructor(callId: string) {
    this.#name = `subs_${callId}`;
  }

  open(peerId: string, { onSubtitle, onDeaf }: PeerListener) {
    subsLog("subscribing to", this.#name);
    const receive = ({ sender_id, original, translated }: CallSubtitleBroadcast) => {
      // Only the parties can send here, so anyone but the peer is the user on another device.
      if (sender_id !== peerId) return subsLog("skipped a line that is not the peer's");
      subsLog("received", original.slice(0, 30), translated.slice(0, 30));
      const subtitle = { id: ++this.#received, original, translated };
      this.#show(subtitle);
      onSubtitle(subtitle);
    };
    this.#unsubscribe = subscribe(this.#name, {
      private: true,
      feeds: [
        onBroadcast("subtitle", subtitleBroadcast, receive),
        onBroadcast("deaf", deafnessBroadcast, (news) => news.sender_id === peerId && onDeaf(news.is_deaf)),
      ],
      onSync: () => {
        this.#live = true;
        subsLog("subscribed");
      },
    });
  }

  /** A phrase that cannot go out now is dropped: later it would only confuse. */
  async send(phrase: CallSubtitleBroadcast) {
    if (!this.#live) return subsLog("skipped a broadcast before the channel was live");
    subsLog("broadcast", (await broadcast(this.#name, "subtitle", phrase)) ? "ok" : "failed");
  }

  async tellDeafness(is_deaf: boolean, sender_id: string) {
    if (this.#live) await broadcast(this.#name, "deaf", { is_deaf, sender_id });
  }

  close() {
    this.#live = false;
    this.#unsubscribe?.();
    // A timer left running would still write to `subtitles` after the call.
    for (const timer of this.#timers) clearTimeout(timer);
  }

  /**
   * With 1, 2 and 3 on screen, a fourth leaves 2, 3 and 4. The timer of 1 still runs, but its
   * filter then finds nothing to remove.
   */
  #show(subtitle: CallSubtitle) {
    const { get, set } = this.subtitles;
    set([...get(), subtitle].slice(-SHOWN_AT_ONCE));
    const timer = setTimeout(() => {
      this.#timers.delete(timer);
      // The list is read afresh, as other subtitles may have come or gone since the timer was set.
      set(get().filter((shown) => shown !== subtitle));
    }, SHOWN_FOR_MS);
    this.#timers.add(timer);
  }
}
