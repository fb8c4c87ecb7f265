import { deckOrchestrator } from "./decks/deckOrchestrator.ts";
import { writeExpressMemory } from "./expressMemory.ts";
import { generateGiftVideo } from "./giftVideo.ts";
import { imageOrchestrator } from "./images/imageOrchestrator.ts";

export const studioFunctions = [generateGiftVideo, writeExpressMemory, imageOrchestrator, deckOrchestrator];
