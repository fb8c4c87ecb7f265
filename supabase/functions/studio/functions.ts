import { writeExpressMemory } from "./expressMemory.ts";
import { generateGiftVideo } from "./giftVideo.ts";

export const studioFunctions = [generateGiftVideo, writeExpressMemory];
