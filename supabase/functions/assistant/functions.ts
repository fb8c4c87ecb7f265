import { myaiDispatch } from "./dispatch/myaiDispatch.ts";
import { chatCompletion } from "./guests/chatCompletion.ts";
import { guestHistoryDelete, guestHistoryFetch } from "./guests/guestHistory.ts";
import { myAvatarChat } from "./myAvatarChat.ts";

export const assistantFunctions = [
  myaiDispatch,
  chatCompletion,
  guestHistoryFetch,
  guestHistoryDelete,
  myAvatarChat,
];
