import { useEffect, useEffectEvent } from "react";
import { useFirstScreenShown } from "../shell/firstScreen";
import { type Subscription, subscribe } from "./subscribe";

/**
 * Subscribes while the component is mounted and `name` is not null. Listeners always see the latest
 * render, so nothing needs memoising.
 */
export function useRealtime(name: string | null, subscription: Subscription): void {
  const latest = useEffectEvent(() => subscription);
  const feedIds = subscription.feeds.map((feed) => feed.id).join("\n");
  // The first page of a visit is painted before the channel's client is fetched.
  const mayJoin = useFirstScreenShown();

  useEffect(() => {
    if (name === null || !mayJoin) return;
    const ids = feedIds.split("\n");
    return subscribe(name, {
      private: latest().private,
      onSync: () => latest().onSync?.(),
      onLost: () => latest().onLost?.(),
      feeds: latest().feeds.map((feed, index) => ({
        ...feed,
        handle(event) {
          // Between a render with other feeds and this effect's clean-up, the old ones have no listener.
          const current = latest().feeds[index];
          if (current && current.id === ids[index]) current.handle(event);
        },
      })),
    });
  }, [name, feedIds, mayJoin]);
}
