import { chatCompletion } from "./guests/chatCompletion.ts";
import { guestHistoryDelete, guestHistoryFetch } from "./guests/guestHistory.ts";
import { myAvatarChat } from "./myAvatarChat.ts";

export const assistantFunctions = [chatCompletion, guestHistoryFetch, guestHistoryDelete, myAvatarChat];
