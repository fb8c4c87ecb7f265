/*
 * Gathers the studio's functions into one list, from gift videos and single clips to the
 * orchestrators that move projects on. It mixes functions that users call with `endGiftVideos`, a
 * job that takes no user input.
 */
import { writeExpressMemory } from "./expressMemory.ts";
import { endGiftVideos, generateGiftVideo } from "./giftVideo.ts";
import { collectPredictions } from "./video/collectPredictions.ts";
import { generateVideo } from "./video/generateVideo.ts";
import { generateVoiceover } from "./video/generateVoiceover.ts";
import { carryOnWork } from "./work/carryOnWork.ts";
import {
  deckOrchestrator,
  imageOrchestrator,
  microfilmOrchestrator,
  videoTaskAdvance,
} from "./work/hurryOn.ts";

export const studioFunctions = [
  generateGiftVideo,
  endGiftVideos,
  writeExpressMemory,
  generateVideo,
  collectPredictions,
  generateVoiceover,
  carryOnWork,
  videoTaskAdvance,
  imageOrchestrator,
  deckOrchestrator,
  microfilmOrchestrator,
];
