import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { listDismissals, listLiveAnnouncements, saveDismissal } from "./api";
import { isTargeted, type Reader } from "./targeting";

/** A failed read counts as an empty one: the banner never gets in a page's way. */
async function loadAnnouncements(reader: Reader) {
  const [live, dismissals] = await Promise.all([listLiveAnnouncements(), listDismissals(reader.userId)]);
  return {
    targeted: (live.data ?? []).filter((announcement) => isTargeted(announcement.target_filter, reader)),
    dismissedIds: (dismissals.data ?? []).map((state) => state.announcement_id),
  };
}

export function useAnnouncements(reader: Reader) {
  const { data } = useQuery({
    queryKey: ["announcements", reader],
    queryFn: () => loadAnnouncements(reader),
    // A cached list would bring back, for a moment, a card dismissed since.
    gcTime: 0,
  });
  const [justDismissed, setJustDismissed] = useState<string[]>([]);
  const dismissed = new Set([...(data?.dismissedIds ?? []), ...justDismissed]);

  return {
    shown: data?.targeted.filter(({ id }) => !dismissed.has(id)) ?? [],
    hasHistory: dismissed.size > 0,
    dismiss(id: string) {
      setJustDismissed((ids) => [...ids, id]);
      void saveDismissal(reader.userId, id);
    },
  };
}
