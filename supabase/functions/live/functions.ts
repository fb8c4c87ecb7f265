import { livestreamTip } from "./tips.ts";

export const liveFunctions = [livestreamTip];
