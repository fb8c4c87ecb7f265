import { deckOrchestrator } from "./decks/deckOrchestrator.ts";
import { writeExpressMemory } from "./expressMemory.ts";
import { generateGiftVideo } from "./giftVideo.ts";
import { imageOrchestrator } from "./images/imageOrchestrator.ts";
import { microfilmOrchestrator } from "./microfilm/microfilmOrchestrator.ts";
import { generateStory, storyToShotlist } from "./microfilm/screenplay.ts";
import { collectPredictions } from "./video/collectPredictions.ts";
import { enhancePrompt } from "./video/enhancePrompt.ts";
import { generateVideo } from "./video/generateVideo.ts";
import { generateVoiceover } from "./video/generateVoiceover.ts";

export const studioFunctions = [
  generateGiftVideo,
  writeExpressMemory,
  imageOrchestrator,
  deckOrchestrator,
  generateVideo,
  collectPredictions,
  enhancePrompt,
  generateVoiceover,
  generateStory,
  storyToShotlist,
  microfilmOrchestrator,
];
