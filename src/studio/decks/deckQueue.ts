import { unwrap } from "@/core/backend/outcome";
import { completeTask, readTask } from "../tasks/api";
import { draftText } from "../tasks/chatTask";
import { readDeck } from "./api";
import { assembleDeck } from "./assembleDeck";

// A device draws one deck after the other, and goes on although its user leaves the chat.

/** The decks whose panels are open, and what is to be done once their file is stored. */
const onScreen = new Map<string, () => void>();
const drawings = new Map<string, Promise<boolean>>();
let lastDrawing: Promise<unknown> = Promise.resolve();

/** Until the returned function is called, the deck is the one that its user looks at. */
export function showDeck(id: string, onDrawn: () => void): () => void {
  onScreen.set(id, onDrawn);
  return () => {
    if (onScreen.get(id) === onDrawn) onScreen.delete(id);
  };
}

async function draw(id: string, isAskedFor: boolean) {
  const deck = await readDeck(id);
  const task = await unwrap(readTask(deck.task_id));
  // By now another device may have drawn it, or its owner does not want it any more.
  const isWanted = onScreen.has(id) || (task !== null && task.status !== "cancelled");
  if (!isAskedFor && !(deck.status === "assembling" && isWanted)) return deck.status === "done";
  if (!(await assembleDeck(deck, () => onScreen.has(id)))) return false;
  onScreen.get(id)?.();
  // Meanwhile another device may have begun another deck in the same task.
  const latest = await unwrap(readTask(deck.task_id));
  if (latest && draftText(latest, "ppt_project_id") === id) await completeTask(latest);
  return true;
}

/** Answers whether the deck has a file now. One that is handed over is drawn once, and a finished one if `isAskedFor`. */
export function drawDeck(id: string, { isAskedFor = false } = {}): Promise<boolean> {
  const underWay = drawings.get(id);
  if (underWay) return underWay;
  const drawing = lastDrawing.then(() => draw(id, isAskedFor)).finally(() => drawings.delete(id));
  drawings.set(id, drawing);
  lastDrawing = drawing.catch((error) => console.warn("[studio/decks] a deck was not drawn:", error));
  return drawing;
}
