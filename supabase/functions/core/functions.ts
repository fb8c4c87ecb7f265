import { translate } from "./translate.ts";

export const coreFunctions = [translate];
