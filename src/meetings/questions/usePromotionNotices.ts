import { toast } from "sonner";
import { useText } from "@/core/language/useText";
import { onRows } from "@/core/realtime/feeds";
import { useRealtime } from "@/core/realtime/useRealtime";
import { textRule, texts } from "./texts";

/** Tells the audience of each question that the host promotes, also while their panel is closed. */
export function usePromotionNotices(sessionId: string | null) {
  const t = useText(textRule);
  useRealtime(sessionId && `act_questions:${sessionId}`, {
    feeds: [
      onRows(
        { table: "act_qa_clusters", event: "UPDATE", filter: `session_id=eq.${sessionId}` },
        ({ new: { is_public, representative_question } }) => {
          if (is_public) toast(t(texts.hostTakes), { description: representative_question });
        },
      ),
    ],
  });
}
