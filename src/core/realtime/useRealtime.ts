import { useEffect, useEffectEvent } from "react";
import { startPoll } from "../async/poll";
import { useFirstScreenShown } from "../shell/firstScreen";
import { type Subscription, subscribe } from "./subscribe";

/** A company's proxy may let no live connection through, and the service may be down for an hour. */
const UNHEARD_SYNC_MS = 60_000;

/**
 * Subscribes while the component is mounted and `name` is not null. Listeners always see the latest
 * render, so nothing needs memoising. While the channel is not live, `onSync` runs once a minute: what it reads again
 * comes late, but it comes.
 */
export function useRealtime(name: string | null, subscription: Subscription): void {
  const latest = useEffectEvent(() => subscription);
  const feedIds = subscription.feeds.map((feed) => feed.id).join("\n");
  // The first page of a visit is painted before the channel's client is fetched.
  const mayJoin = useFirstScreenShown();

  useEffect(() => {
    if (name === null || !mayJoin) return;
    const ids = feedIds.split("\n");
    let isLive = false;
    const stopPoll = startPoll(() => isLive || document.hidden || latest().onSync?.(), UNHEARD_SYNC_MS);
    const unsubscribe = subscribe(name, {
      private: latest().private,
      onSync() {
        isLive = true;
        latest().onSync?.();
      },
      onLost() {
        isLive = false;
        latest().onLost?.();
      },
      feeds: latest().feeds.map((feed, index) => ({
        ...feed,
        handle(event) {
          // Between a render with other feeds and this effect's clean-up, the old ones have no listener.
          const current = latest().feeds[index];
          if (current && current.id === ids[index]) current.handle(event);
        },
      })),
    });
    return () => {
      stopPoll();
      unsubscribe();
    };
  }, [name, feedIds, mayJoin]);
}
