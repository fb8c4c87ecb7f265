import { useState } from "react";
import { toast } from "sonner";
import { useText } from "@/core/language/useText";
import { onRows } from "@/core/realtime/feeds";
import { useRealtime } from "@/core/realtime/useRealtime";
import { textRule, texts } from "./texts";

/** Tells the audience of each question that the host promotes, also while their panel is closed. */
export function usePromotionNotices(sessionId: string | null) {
  const t = useText(textRule);
  // A promoted cluster changes again whenever someone else asks the like.
  const [announced] = useState(() => new Set<string>());
  useRealtime(sessionId && `act_questions:${sessionId}`, {
    feeds: [
      onRows(
        { table: "act_qa_clusters", event: "UPDATE", filter: `session_id=eq.${sessionId}` },
        ({ new: cluster }) => {
          if (!cluster.is_public || announced.has(cluster.id)) return;
          announced.add(cluster.id);
          toast(t(texts.hostTakes), { description: cluster.representative_question });
        },
      ),
    ],
  });
}
