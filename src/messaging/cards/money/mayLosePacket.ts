import { serverNow, serverTime } from "@/core/async/serverClock";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { RED_PACKET_PREFIX } from "@/core/chat/conventions";
import { DAY_MS } from "@/core/format/durations";
import { pickText, type Text } from "@/core/language/text";
import { confirm } from "@/ui/overlays/confirm";
import { texts } from "./texts";

/** A red packet that is not opened for so long goes back to its sender. */
const PACKET_LASTS_MS = DAY_MS;

interface ShownPart {
  conversation_id: string;
  user_id: string;
  /** What is older is hidden already. */
  clearBefore?: string | null;
}

async function holdsUnopenedPacket({ conversation_id, user_id, clearBefore }: ShownPart): Promise<boolean> {
  const cards = await unwrap(
    supabase
      .from("chat_messages")
      .select("content")
      .eq("conversation_id", conversation_id)
      .gt("created_at", serverTime(serverNow() - PACKET_LASTS_MS))
      .gt("created_at", clearBefore ?? serverTime(0))
      .like("content", `${RED_PACKET_PREFIX}%`),
  );
  const ids = cards.flatMap(({ content }) => content?.slice(RED_PACKET_PREFIX.length) ?? []);
  const waiting = await unwrap(
    supabase
      .from("wallet_transfers")
      .select("id")
      .in("id", ids)
      .match({ to_user_id: user_id, status: "pending_claim" }),
  );
  return waiting.length > 0;
}

/** Asks before a chat goes in which a red packet still waits for the user, who can open it nowhere else. */
export async function mayLosePacket(part: ShownPart, confirmLabel: Text): Promise<boolean> {
  if (!(await holdsUnopenedPacket(part).catch(() => false))) return true;
  return confirm({
    title: pickText(texts.losePacketQuestion),
    description: pickText(texts.losesPacket),
    confirmLabel: pickText(confirmLabel),
    danger: true,
  });
}
