import { myAvatarChat } from "./myAvatarChat.ts";

export const assistantFunctions = [myAvatarChat];
