/*
 * Finds the decks handed over to a chat and starts drawing them, both when the realtime channel
 * syncs and when a task row of that chat is inserted or updated in its assembling phase.
 */
import { onRows } from "@/core/realtime/feeds";
import { useRealtime } from "@/core/realtime/useRealtime";
import { phaseOf } from "../tasks/phases";
import { taskChannel } from "../tasks/taskMode";
import { listHandedOver } from "./api";

export async function drawHandedOver(chatId: string) {
  const decks = await listHandedOver(chatId);
  if (decks.length === 0) return;
  // Loaded only once there is a deck to draw.
  const { drawDeck } = await import("./deckQueue");
  // Not awaited, so one deck neither delays nor stops the others, and a failed drawing is dropped
  // silently here.
  for (const { id } of decks) void drawDeck(id).catch(() => {});
}

/** Draws each deck that the server hands over to the chat, whichever task its user is at. */
export function useHandedOverDecks(chatId: string | null, userId: string): void {
  const draw = () => {
    if (chatId)
      drawHandedOver(chatId).catch((error) =>
        console.warn("[studio/decks] the decks of a chat were not read:", error),
      );
  };
  useRealtime(chatId && taskChannel({ chatId, userId }), {
    feeds: [
      onRows({ table: "chat_tasks", event: "*", filter: `chat_id=eq.${chatId}` }, (change) => {
        // A deletion brings no new row whose phase could be read.
        if (change.eventType !== "DELETE" && phaseOf(change.new) === "assembling") draw();
      }),
    ],
    onSync: draw,
  });
}
