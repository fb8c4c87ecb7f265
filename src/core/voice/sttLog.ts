import { createKeptLog } from "./keptLog";

export const sttLog = createKeptLog("[STT/EL]", "__STT_LOGS__");
