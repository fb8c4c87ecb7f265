/*
 * Gives a component the announcements still to be shown and a way to dismiss one, joining the
 * stored dismissals with those made since it was mounted.
 */
import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { announcementsQuery, saveDismissal } from "./api";
import type { Reader } from "./targeting";

/** A failed read shows nothing: the banner never gets in a page's way. */
export function useAnnouncements(reader: Reader) {
  const { data } = useQuery(announcementsQuery(reader));
  const [justDismissed, setJustDismissed] = useState<string[]>([]);
  const dismissed = new Set([...(data?.dismissedIds ?? []), ...justDismissed]);

  return {
    shown: data?.targeted.filter(({ id }) => !dismissed.has(id)) ?? [],
    hasHistory: dismissed.size > 0,
    dismiss(id: string) {
      // Noted locally first, so the announcement disappears without waiting for the save.
      setJustDismissed((ids) => [...ids, id]);
      void saveDismissal(reader.userId, id);
    },
  };
}
