/*
 * Creates the one log function that the speech recognizer calls at each step.
 */
import { createKeptLog } from "./keptLog";

export const sttLog = createKeptLog("[core/voice]", "__STT_LOGS__");
