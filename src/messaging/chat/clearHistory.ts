import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { pickText } from "@/core/language/text";
import { confirm } from "@/ui/overlays/confirm";
import { mayLosePacket } from "../cards/money/mayLosePacket";
import { markCleared, readMembership } from "./api";
import { texts } from "./texts";
import type { ChatStore } from "./timeline/chatStore";

/** Hides the history from this member, on every device. The others keep it. */
export async function clearHistory(store: ChatStore): Promise<void> {
  if (store.timeline.get().length === 0) return;
  // What comes while the question stands there is kept.
  const time = store.seenUntil();
  // Whoever wants to take back what went to the wrong chat must not think that this does it.
  const warning = [...(store.conv.get()?.kind === "my_ai" ? [] : [texts.othersKeep]), texts.clearIsFinal];
  const question = {
    title: pickText(texts.clearQuestion),
    description: warning.map((text) => pickText(text)).join(" "),
    confirmLabel: pickText(texts.clear),
    danger: true,
  };
  if (!(await confirm(question))) return;
  const shown = { ...store.membership, clearBefore: store.timeline.clearBefore() };
  if (!(await mayLosePacket(shown, texts.clear))) return;

  const { error } = await markCleared(store.membership, time);
  if (error) return void toast.error(explainFailure(error));
  // The backend stores no mark from the future.
  const stored = await readMembership(store.membership).catch(() => null);
  store.clear(stored?.last_clear_at ?? time);
  toast.success(pickText(texts.cleared));
}
