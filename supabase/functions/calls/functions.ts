import { scribeToken } from "./scribeToken.ts";
import { textToSpeech } from "./textToSpeech.ts";

export const callFunctions = [scribeToken, textToSpeech];
