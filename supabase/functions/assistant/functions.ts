import { myaiDispatch } from "./dispatch/myaiDispatch.ts";
import { generateDocument } from "./documents/generateDocument.ts";
import { chatCompletion } from "./guests/chatCompletion.ts";
import { guestHistoryDelete, guestHistoryFetch } from "./guests/guestHistory.ts";
import { myAvatarChat } from "./myAvatarChat.ts";
import { createAuthorization, signContract } from "./trust.ts";

export const assistantFunctions = [
  myaiDispatch,
  chatCompletion,
  guestHistoryFetch,
  guestHistoryDelete,
  myAvatarChat,
  signContract,
  createAuthorization,
  generateDocument,
];
