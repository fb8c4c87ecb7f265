import { roomToken } from "./roomToken.ts";
import { scribeToken } from "./scribeToken.ts";
import { textToSpeech } from "./textToSpeech.ts";

export const callFunctions = [roomToken, scribeToken, textToSpeech];
