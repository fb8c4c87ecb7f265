import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { queryClient } from "@/core/backend/queryClient";
import { readTextForm } from "@/core/chat/conventions";
import { pickText } from "@/core/language/text";
import { confirm } from "@/ui/overlays/confirm";
import { transferQuery } from "../cards/money/api";
import { packetFace } from "../cards/money/transferRules";
import { markCleared, readMembership } from "./api";
import { texts } from "./texts";
import type { ChatStore } from "./timeline/chatStore";

/** Whether one of the red packets that were drawn here still waits for this member. */
function hasUnopenedPacket({ timeline, membership: { user_id } }: ChatStore) {
  return timeline.get().some(({ content, sender_id }) => {
    const text = readTextForm(content ?? "");
    if (text.form !== "redPacket" || sender_id === user_id) return false;
    const packet = queryClient.getQueryData(transferQuery(text.transferId).queryKey);
    return packetFace(packet, { me: user_id, isMine: false }) === "openable";
  });
}

/** Hides the history from this member, on every device. The others keep it. */
export async function clearHistory(store: ChatStore): Promise<void> {
  if (store.timeline.get().length === 0) return;
  // What comes while the question stands there is kept.
  const time = store.seenUntil();
  // Whoever wants to take back what went to the wrong chat must not think that this does it.
  const warning = [
    ...(hasUnopenedPacket(store) ? [texts.hidesPacket] : []),
    ...(store.conv.get()?.kind === "my_ai" ? [] : [texts.othersKeep]),
    texts.clearIsFinal,
  ];
  const question = {
    title: pickText(texts.clearQuestion),
    description: warning.map((text) => pickText(text)).join(" "),
    confirmLabel: pickText(texts.clear),
    danger: true,
  };
  if (!(await confirm(question))) return;

  const { error } = await markCleared(store.membership, time);
  if (error) return void toast.error(explainFailure(error));
  // The backend stores no mark from the future.
  const stored = await readMembership(store.membership).catch(() => null);
  store.clear(stored?.last_clear_at ?? time);
  toast.success(pickText(texts.cleared));
}
